#pragma once

#include "world/path/PathfinderList.h"

namespace fern {

class Grid;

// The search for the shortest way over a grid, in eight directions.
class AStar {
public:
    // From the start to whichever end node it reaches first, both included; empty when there is no way. The result
    // stands until the next search.
    const PathNodes& findPath(Grid& grid, PathfinderNode& start, const PathNodes& endNodes);

private:
    PathfinderNode* search(Grid& grid, PathfinderNode& start, const PathfinderNode& aim);
    void expand(Grid& grid, PathfinderNode& node, const PathfinderNode& aim, int number);

    PathfinderList open_;
    PathNodes path_;
};

}  // namespace fern
