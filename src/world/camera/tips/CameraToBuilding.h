#pragma once

#include "world/camera/tips/CameraToWorldObject.h"

namespace fern {

class Building;

// The way to a building, finished or not.
class CameraToBuilding : public CameraToWorldObject {
public:
    using CameraToWorldObject::CameraToWorldObject;

protected:
    bool filter(WorldObject& object) const override;
    bool isOfType(WorldObject& object, std::string_view buildingType) const;
    static Building& buildingOf(WorldObject& object);  // of one that has passed this filter
};

}  // namespace fern
