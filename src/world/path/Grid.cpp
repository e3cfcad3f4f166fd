/*
 * Gives each node its own column and row, which the searches read back from it, and can bar all
 * nodes at once.
 */
#include "world/path/Grid.h"

namespace fern {

Grid::Grid(int numCols, int numRows)
    : numCols_(numCols), numRows_(numRows), nodes_(std::size_t(numCols) * std::size_t(numRows)) {
    for (int x = 0; x < numCols; ++x)
        for (int y = 0; y < numRows; ++y) {
            at(x, y).x = x;
            at(x, y).y = y;
        }
}

void Grid::blockAll() {
    for (PathfinderNode& node : nodes_) node.walkable = false;
}

}  // namespace fern
