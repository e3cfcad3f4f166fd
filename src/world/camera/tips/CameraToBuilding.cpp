/*
 * Tells buildings from other world objects by their class, and kinds of buildings by their data.
 */
#include "world/camera/tips/CameraToBuilding.h"

#include "buildings/Building.h"

namespace fern {

bool CameraToBuilding::filter(WorldObject& object) const { return dynamic_cast<Building*>(&object) != nullptr; }

bool CameraToBuilding::isOfType(WorldObject& object, std::string_view buildingType) const {
    // The class is named to avoid the virtual call: an override of filter that calls isOfType
    // would otherwise call itself without end.
    return CameraToBuilding::filter(object) && object.data["building_type"] == buildingType;
}

Building& CameraToBuilding::buildingOf(WorldObject& object) { return dynamic_cast<Building&>(object); }

}  // namespace fern
