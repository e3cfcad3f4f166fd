#pragma once

#include "world/camera/CameraTip.h"

namespace fern {

// Placeholder: the way to the market, and a collection in it.
class CameraToMarket : public CameraTip {
public:
    using CameraTip::CameraTip;
};

}  // namespace fern
