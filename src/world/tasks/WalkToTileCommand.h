#pragma once

#include <vector>

#include "world/map/Tile.h"

namespace fern {

// Placeholder: a walk of a hero.
class WalkToTileCommand : public Object {
public:
    explicit WalkToTileCommand(const Ref<Tile>&) {}

    void setPath(const std::vector<Point>&) {}  // that is known already
};

}  // namespace fern
