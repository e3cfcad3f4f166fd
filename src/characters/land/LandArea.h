#pragma once

#include <vector>

#include "platform/base/Value.h"
#include "platform/stage/Geometry.h"

namespace fern {

class Tile;

// The tiles of a row of "c_expansions".
struct LandArea {
    explicit LandArea(const Value& row);

    int left, top, width, height;  // columns and rows

    int right() const { return left + width; }  // the first that is not its own
    int bottom() const { return top + height; }
    bool holds(const Tile& tile) const;
    std::vector<Ref<Tile>> tiles() const;  // those on the map, row by row
    Point middle() const;                  // in the world: the centre of a tile

    bool touchesOpenLand() const;
    // Dry, open ground just outside, on the side that is nearest to the other area; empty when there is none.
    Ref<Tile> edgeTileTowards(const LandArea& other) const;
};

}  // namespace fern
