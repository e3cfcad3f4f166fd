#pragma once

#include "world/camera/tips/CameraToBuilding.h"

namespace fern {

// The way to a cottage or a food store in one of the states.
class CameraToDistributionBuilding : public CameraToBuilding {
public:
    using CameraToBuilding::CameraToBuilding;

private:
    bool filter(WorldObject& object) const override;
};

}  // namespace fern
