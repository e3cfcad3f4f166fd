#pragma once

namespace fern {

// Placeholder: the path grid and the search on it.
class PathFinder {
public:
    inline static bool walkableMarked = false;

    static void createGrid() {}
};

}  // namespace fern
