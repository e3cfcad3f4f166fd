/*
 * Lets through the fields whose current state is among those asked for.
 */
#include "world/camera/tips/CameraToCrop.h"

#include "buildings/plants/CropField.h"

namespace fern {

bool CameraToCrop::filter(WorldObject& object) const {
    return dynamic_cast<CropField*>(&object) && acceptsStateOf(object);
}

}  // namespace fern
