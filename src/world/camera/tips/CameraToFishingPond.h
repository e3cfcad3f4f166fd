#pragma once

#include "world/camera/tips/CameraToWorldObject.h"

namespace fern {

// The way to a spot where the player may fish now.
class CameraToFishingPond : public CameraToWorldObject {
public:
    explicit CameraToFishingPond(const Ids& ignored = {});

private:
    bool filter(WorldObject& object) const override;
};

}  // namespace fern
