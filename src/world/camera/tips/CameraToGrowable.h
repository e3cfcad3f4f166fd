#pragma once

#include "world/camera/tips/CameraToWorldObject.h"

namespace fern {

// The way to a wild plant or a stone in one of the states.
class CameraToGrowable : public CameraToWorldObject {
public:
    using CameraToWorldObject::CameraToWorldObject;

private:
    bool filter(WorldObject& object) const override;
};

}  // namespace fern
