#pragma once

#include "world/camera/tips/CameraToBuilding.h"

namespace fern {

// The way to the stone circle. A finished one opens its window.
class CameraToStonehenge : public CameraToBuilding {
public:
    explicit CameraToStonehenge(const Ids& ignored = {});

private:
    bool filter(WorldObject& object) const override;
    Callback<> arrivalAction(WorldObject& object) const override;
};

}  // namespace fern
