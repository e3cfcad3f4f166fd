#pragma once

#include "world/camera/CameraTip.h"

namespace fern {

// Placeholder: the way to a piece of land.
class CameraToExpansion : public CameraTip {
public:
    using CameraTip::CameraTip;
};

}  // namespace fern
