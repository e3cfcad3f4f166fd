/*
 * Compares the states with the object's own currentState, where other tips use acceptsStateOf.
 */
#include "world/camera/tips/CameraToGrowable.h"

#include "buildings/plants/Growable.h"

namespace fern {

bool CameraToGrowable::filter(WorldObject& object) const {
    const auto* growable = dynamic_cast<Growable*>(&object);
    return growable && acceptsState(growable->currentState);
}

}  // namespace fern
