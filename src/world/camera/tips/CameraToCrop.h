#pragma once

#include "world/camera/tips/CameraToWorldObject.h"

namespace fern {

// The way to a field in one of the states.
class CameraToCrop : public CameraToWorldObject {
public:
    using CameraToWorldObject::CameraToWorldObject;

private:
    bool filter(WorldObject& object) const override;
};

}  // namespace fern
