#pragma once

#include "world/TileCoords.h"
#include "world/WorldObject.h"

namespace fern {

// Placeholder: what a tile knows.
class Tile : public Object {
public:
    Ref<WorldObject> collider;  // what stands on it
};

}  // namespace fern
