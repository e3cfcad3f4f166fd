#pragma once

#include <cstdlib>
#include <vector>

namespace fern {

// A place where walkers pass: the centre of a tile, a corner, or the middle of an edge.
struct PathfinderNode {
    int x = 0;  // along the columns, two to a tile
    int y = 0;  // along the rows
    bool walkable = false;

    // --- What the last search that came here has found
    int search = 0;                    // its number
    PathfinderNode* parent = nullptr;  // where it came from
    double g = 0;                      // the way from the start
    double f = 0;                      // that way and an estimate of the rest
    bool endNode = false;              // the running search may end here

    bool isWithinOneStepOf(const PathfinderNode& other) const {
        return std::abs(x - other.x) <= 1 && std::abs(y - other.y) <= 1;
    }
};

using PathNodes = std::vector<PathfinderNode*>;

}  // namespace fern
