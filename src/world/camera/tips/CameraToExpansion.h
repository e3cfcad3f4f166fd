#pragma once

#include "world/camera/tips/CameraTip.h"

namespace fern {

// The way to a piece of land: the one that the first id names, or else the cheapest that the player may buy now.
class CameraToExpansion : public CameraTip {
public:
    using CameraTip::CameraTip;

    bool isFeasable() const override { return !chooseExpansion().empty(); }
    void play() override;

private:
    std::string chooseExpansion() const;  // empty for none
};

}  // namespace fern
