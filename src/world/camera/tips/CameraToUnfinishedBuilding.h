#pragma once

#include "world/camera/tips/CameraToBuilding.h"

namespace fern {

// The way to a construction site, which glows once.
class CameraToUnfinishedBuilding : public CameraToBuilding {
public:
    using CameraToBuilding::CameraToBuilding;

private:
    bool filter(WorldObject& object) const override;
    Callback<> arrivalAction(WorldObject& object) const override;
};

}  // namespace fern
