#pragma once

#include "world/path/PathfinderNode.h"

namespace fern {

// The nodes that a search has still to look at. Only the best few are kept in order, the others wait in the order of
// their arrival. That costs less than keeping all in order, and the paths are nearly as short.
class PathfinderList {
public:
    void push(PathfinderNode* node);
    PathfinderNode* pop();  // null when nothing is left
    void clear();

private:
    static constexpr std::size_t SORTED_SIZE = 5;  // it grows when better ones keep coming

    void addWithSorting(PathfinderNode* node);

    PathNodes sorted_;  // the best one last
    PathNodes overflow_;
    std::size_t overflowStart_ = 0;
};

}  // namespace fern
