/*
 * Creates a new object by looking up its type in the table of kinds and calling that kind's
 * createNew with the id and placement behaviour.
 */
#include "world/WorldObjectFactory.h"

#include "platform/base/Errors.h"
#include "world/placement/AbstractPlacementBehaviour.h"
#include "world/WorldObject.h"
#include "world/WorldObjectKind.h"

namespace fern {

Ref<WorldObject> WorldObjectFactory::create(const std::string& id, std::string_view type,
                                            const Ref<AbstractPlacementBehaviour>& placementBehaviour) {
    const WorldObjectKind* kind = WorldObjectKind::find(type);
    // Unknown types and kinds with a null createNew, such as the mound, fail alike.
    if (!kind || !kind->createNew) throw Error(std::string(type) + " instantiation not implemented in the factory");
    return kind->createNew(id, placementBehaviour);
}

}  // namespace fern
