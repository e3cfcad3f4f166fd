#pragma once

#include <vector>

#include "world/path/PathfinderNode.h"

namespace fern {

// The nodes of a map. None can be walked on until it is marked.
class Grid {
public:
    Grid() = default;
    Grid(int numCols, int numRows);

    int numCols() const { return numCols_; }
    int numRows() const { return numRows_; }
    bool contains(int x, int y) const { return x >= 0 && y >= 0 && x < numCols_ && y < numRows_; }
    PathfinderNode& at(int x, int y) { return nodes_[std::size_t(x) * std::size_t(numRows_) + std::size_t(y)]; }
    PathfinderNode* getNode(int x, int y) { return contains(x, y) ? &at(x, y) : nullptr; }

    void blockAll();
    int beginSearch() { return ++search_; }  // its number, by which it knows the nodes that it has reached

private:
    int numCols_ = 0;
    int numRows_ = 0;
    int search_ = 0;
    std::vector<PathfinderNode> nodes_;  // column by column
};

}  // namespace fern
