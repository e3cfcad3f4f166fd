/*
 * Lets through the fruit trees whose current state is among those asked for.
 */
#include "world/camera/tips/CameraToTree.h"

#include "buildings/plants/FruitTree.h"

namespace fern {

bool CameraToTree::filter(WorldObject& object) const {
    return dynamic_cast<FruitTree*>(&object) && acceptsStateOf(object);
}

}  // namespace fern
