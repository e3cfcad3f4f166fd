#pragma once

#include <set>
#include <utility>
#include <vector>

#include "platform/base/Value.h"
#include "sandbox/packer/village/Projection.h"

namespace fern::packer {

// Where tiles lie on the map of the game: it turns and flattens the square grid a little differently from the kit.
struct MapPlane {
    double columns, rows;

    Point at(double column, double row) const {
        constexpr double tile = 105, across = 0.7053071, down = 0.7089018, flat = 0.48;
        return {tile * (column * across - row * down) + columns * tileWidth / 2 + 150,
                tile * flat * (column * down + row * across) + 524.5};
    }
    // What is drawn around a tile's middle in the kit's tiles lies right around `at`.
    Matrix steps(const Point& origin, Point right, Point down) const {
        const Point o = at(origin.x, origin.y), r = at(origin.x + right.x, origin.y + right.y);
        const Point d = at(origin.x + down.x, origin.y + down.y);
        return {r.x - o.x, r.y - o.y, d.x - o.x, d.y - o.y, o.x, o.y};
    }
};

// The tiles (column, row) of water that is described as [column, first row, last row].
std::set<std::pair<int, int>> waterTiles(const Value& stretches);

// A line around some water, in tiles (x is the column), with the water on its right.
using Shore = std::vector<Point>;

std::vector<Shore> shoresOf(const std::set<std::pair<int, int>>& water);  // of whole tiles, made round
Shore roundedShore(Shore corners);
bool isInside(const Shore& shore, Point place);
double distanceTo(const Shore& shore, Point place);

// `inward` moves the line into the water, in tiles.
Path pathOf(const Shore& shore, const MapPlane& plane, double inward);

}  // namespace fern::packer
