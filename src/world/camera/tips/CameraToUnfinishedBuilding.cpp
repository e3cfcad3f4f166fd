/*
 * Lets through buildings that are not completed, and makes the chosen one glow when the view
 * arrives, with the arrow left in place.
 */
#include "world/camera/tips/CameraToUnfinishedBuilding.h"

#include "buildings/Building.h"

namespace fern {

bool CameraToUnfinishedBuilding::filter(WorldObject& object) const {
    return CameraToBuilding::filter(object) && !buildingOf(object).completed;
}

Callback<> CameraToUnfinishedBuilding::arrivalAction(WorldObject& object) const {
    return bind(&object, [&object] { object.addGlow("fx_glow", 1); });
}

}  // namespace fern
