#pragma once

#include <cstdlib>
#include <vector>

namespace fern {

// Placeholder: what a search notes on a place of the path grid.
struct PathfinderNode {
    int x = 0;  // along the columns, two to a tile
    int y = 0;  // along the rows

    bool isWithinOneStepOf(const PathfinderNode& other) const {
        return std::abs(x - other.x) <= 1 && std::abs(y - other.y) <= 1;
    }
};

using PathNodes = std::vector<PathfinderNode*>;

}  // namespace fern
