/*
 * Finds the stone circle by a fixed id and type, and performs its building action when the view
 * arrives.
 */
#include "world/camera/tips/CameraToStonehenge.h"

#include "buildings/Building.h"
#include "buildings/IBuildingBehaviour.h"
#include "core/G.h"
#include "world/camera/ShowArrow.h"

namespace fern {

CameraToStonehenge::CameraToStonehenge(const Ids&) : CameraToBuilding(Ids{"stonehenge"}) {}

bool CameraToStonehenge::filter(WorldObject& object) const { return isOfType(object, "stonehenge"); }

Callback<> CameraToStonehenge::arrivalAction(WorldObject& object) const {
    return bind(&object, [&circle = buildingOf(object)] {
        // Until it is completed, arriving does nothing more and the arrow stays on it.
        if (!circle.completed) return;
        G::showArrow->removeArrow();
        circle.buildingBehaviour->performBuildingAction();
    });
}

}  // namespace fern
