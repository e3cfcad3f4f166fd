#pragma once

#include <optional>
#include <vector>

#include "core/PerGame.h"
#include "platform/stage/Geometry.h"
#include "world/map/TileCoords.h"
#include "world/path/PathfinderNode.h"

namespace fern {

class Tile;

// Where heroes, villagers and the dog can walk, and how they get there.
//
// Two nodes of the grid make up a tile's length: the tile in column c and row r has its centre at (2c + 1, 2r + 1), and
// shares the nodes around it with its neighbours. Nobody walks onto the tile of a target: the way ends beside it, at
// one of the end nodes that the tile or the object on it names.
class PathFinder {
public:
    // --- The ground

    static void createGrid();  // for the map's size; nothing can be walked on yet

    // The tiles of the village on screen.
    static void addActiveTiles(int row, int column);
    static void resetActiveTiles();

    // False once the tiles have changed: the next search marks them anew.
    inline static bool& walkableMarked = perGame(false);
    static void markWalkable();  // adds what can be walked on now
    static void cleanMap();      // forgets all of it

    // --- Ways, as points of the world

    // For heroes and villagers. The path stands until the next search; it is empty when both tiles are the same.
    static bool findPath(const Tile& startTile, const Tile& targetTile);
    static const std::vector<Point>& getPath();

    static std::optional<std::vector<Point>> getDogPath(const Tile& startTile, const Tile& destinationTile);

    // Where a hero can walk to from one tile: one search for many questions. It holds until the next search.
    class Reach {
    public:
        explicit Reach(const Tile& startTile);
        bool leadsTo(const Tile& targetTile) const;

    private:
        const TileCoords start_;
        int search_ = -1;
    };

    // --- For what names its end nodes

    static PathfinderNode* getNode(int x, int y);  // null off the grid
    static PathfinderNode* mapCoordsToNode(const TileCoords& coords) {
        return getNode(2 * coords.column + 1, 2 * coords.row + 1);
    }
    // Adds the eight nodes around one to the list, corners first.
    static void addNodesAround(const PathfinderNode& node, PathNodes& nodes);

private:
    static void checkIfWalkableMarked();
};

}  // namespace fern
