#pragma once

namespace fern {

// The address of a tile.
struct TileCoords {
    int row = 0;
    int column = 0;
};

}  // namespace fern
