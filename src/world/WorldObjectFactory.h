#pragma once

#include <string>
#include <string_view>

#include "platform/base/Object.h"

namespace fern {

class AbstractPlacementBehaviour;
class WorldObject;

class WorldObjectFactory {
public:
    // A new object of a saved type, which the player now places. Throws for a type that nobody can place.
    static Ref<WorldObject> create(const std::string& id, std::string_view type,
                                   const Ref<AbstractPlacementBehaviour>& placementBehaviour);
};

}  // namespace fern
