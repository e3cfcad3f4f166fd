#pragma once

#include <span>
#include <string>
#include <string_view>

#include "core/content/KindNames.h"
#include "lumencore/scene/Node.h"
#include "platform/base/Value.h"

namespace fern {

class AbstractPlacementBehaviour;
class WorldObject;

// What a kind of map objects can do as a whole. Every kind has its line in the table of `WorldObjectKind.cpp`.
struct WorldObjectKind : KindNames {
    // Stands a saved object on the map.
    Ref<WorldObject> (*createFromSaved)(int column, int row, const Value& objectInfo);
    // How a saved object looks under the fog, so many seconds after it was saved. Takes no touches.
    Ref<lumencore::Node> (*getPreviewNode)(const Value& state, int dt);
    // A new object, which the player now places. Null for kinds that only the game itself puts on the map.
    Ref<WorldObject> (*createNew)(const std::string& id, const Ref<AbstractPlacementBehaviour>& placement) = nullptr;

    static std::span<const WorldObjectKind> all();
    static const WorldObjectKind* find(std::string_view type);  // null for an unknown type
};

}  // namespace fern
