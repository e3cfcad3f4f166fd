/*
 * Lets through ponds that are available, and none while fishing is locked. The ids passed in are
 * ignored in favour of a fixed one.
 */
#include "world/camera/tips/CameraToFishingPond.h"

#include "buildings/special/FishingPond.h"
#include "core/G.h"
#include "economy/village/FishingManager.h"

namespace fern {

CameraToFishingPond::CameraToFishingPond(const Ids&) : CameraToWorldObject(Ids{"fishing_pond"}) {}

bool CameraToFishingPond::filter(WorldObject& object) const {
    const auto* pond = dynamic_cast<FishingPond*>(&object);
    return pond && !G::fishMgr->isFishingLocked() && pond->getAvailability();
}

}  // namespace fern
