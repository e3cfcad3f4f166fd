#pragma once

#include "hud/top/MobileProgressBoard.h"

namespace fern {

// The board that says when the next point of energy comes. It drops as the energy runs low.
class MobileEnergyProgress : public MobileProgressBoard {
public:
    MobileEnergyProgress();
    ~MobileEnergyProgress() override;

    void update() override;

private:
    void showTime();

    int energy_ = 0;
    Ref<GUITextField> time_;
};

}  // namespace fern
