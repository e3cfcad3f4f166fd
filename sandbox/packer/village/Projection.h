#pragma once

#include "platform/stage/Geometry.h"
#include "sandbox/packer/paint/Path.h"

// How the village is seen: a tile is a diamond; x runs to the lower right, y to the lower left, z up.
namespace fern::packer {

constexpr double tileWidth = 148.92;
constexpr double tileHeight = 71.2;
constexpr double storey = 92;  // pixels that a height of 1 tile takes

struct Point3 {
    double x = 0, y = 0, z = 0;
    Point3 operator+(const Point3& o) const { return {x + o.x, y + o.y, z + o.z}; }
    Point3 operator-(const Point3& o) const { return {x - o.x, y - o.y, z - o.z}; }
    Point3 operator*(double k) const { return {x * k, y * k, z * k}; }
};

inline Point project(const Point3& p) {
    return {(p.x - p.y) * tileWidth / 2, (p.x + p.y) * tileHeight / 2 - p.z * storey};
}

// The surface through `origin` on which (1, 0) lies at `right` and (0, 1) at `up` from it. What is drawn on it in tiles
// appears in the village's perspective.
inline Matrix surface(const Point3& origin, const Point3& right, const Point3& up) {
    const Point o = project(origin), r = project(right), u = project(up);
    return {r.x, r.y, u.x, u.y, o.x, o.y};
}

// Upright faces, seen from the front with their lower left corner at `corner`: one looks to the lower left, the other
// to the lower right. And the floor, with x and y as its axes.
inline Matrix leftFace(const Point3& corner) { return surface(corner, {1, 0, 0}, {0, 0, 1}); }
inline Matrix rightFace(const Point3& corner) { return surface(corner, {0, -1, 0}, {0, 0, 1}); }
inline Matrix floorAt(const Point3& corner) { return surface(corner, {1, 0, 0}, {0, 1, 0}); }

inline Path flat(const std::vector<Point3>& points) {
    std::vector<Point> seen;
    for (auto& p : points) seen.push_back(project(p));
    return Path::polygon(seen);
}

}  // namespace fern::packer
