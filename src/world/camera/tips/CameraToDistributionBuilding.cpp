/*
 * Lets through buildings with a DistributionBuilding behaviour in an accepted state; the class is
 * tested first, because buildingOf throws for other objects.
 */
#include "world/camera/tips/CameraToDistributionBuilding.h"

#include "buildings/Building.h"
#include "buildings/production/DistributionBuilding.h"

namespace fern {

bool CameraToDistributionBuilding::filter(WorldObject& object) const {
    return CameraToBuilding::filter(object) && refCast<DistributionBuilding>(buildingOf(object).buildingBehaviour) &&
           acceptsStateOf(object);
}

}  // namespace fern
