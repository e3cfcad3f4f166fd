#pragma once

#include "world/camera/CameraTip.h"

namespace fern {

// Placeholder: the way to a building.
class CameraToBuilding : public CameraTip {
public:
    using CameraTip::CameraTip;
};

}  // namespace fern
