#pragma once

#include "world/camera/tips/CameraToWorldObject.h"

namespace fern {

// The way to a fruit tree in one of the states.
class CameraToTree : public CameraToWorldObject {
public:
    using CameraToWorldObject::CameraToWorldObject;

private:
    bool filter(WorldObject& object) const override;
};

}  // namespace fern
