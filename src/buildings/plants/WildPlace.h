#pragma once

#include "platform/stage/Geometry.h"
#include "world/map/TileCoords.h"

namespace fern {

// What grows wild stands in no rows: it has its own place within its tile, and its own size, for as long as it lives.
struct WildPlace {
    Point aside;  // from the middle of the tile, in units of the world; never further back
    double size = 1;

    static WildPlace on(const TileCoords& tile);
};

}  // namespace fern
