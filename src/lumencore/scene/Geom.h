#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "platform/stage/Geometry.h"

namespace fern::lumencore {

// Polygons, as lists of corners. Each is closed from its last corner to its first.
struct Geom {
    // Above 0 when the corners run clockwise on the screen.
    static double polygonArea(std::span<const Point> path);

    // Cuts a polygon into triangles, as indexes into its corners. False when it crosses itself: `out` then holds the
    // triangles found so far.
    static bool triangulate(std::vector<std::uint32_t>& out, std::span<const Point> path);
};

}  // namespace fern::lumencore
