#pragma once

#include "world/PathfinderNode.h"
#include "world/TileCoords.h"

namespace fern {

// Placeholder: the path grid and the search on it.
class PathFinder {
public:
    inline static bool walkableMarked = false;

    static void createGrid() {}
    static void addActiveTiles(int, int) {}  // row, column
    static void resetActiveTiles() {}
    static void markWalkable() {}
    static void cleanMap() {}

    // Null off the grid.
    static PathfinderNode* getNode(int, int) { return nullptr; }
    static PathfinderNode* mapCoordsToNode(const TileCoords&) { return nullptr; }
    // Adds the eight nodes around one, corners first; those off the grid are left out.
    static void addNodesAround(const PathfinderNode&, PathNodes&) {}
};

}  // namespace fern
