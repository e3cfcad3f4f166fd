/*
 * Computes the signed area of a polygon and cuts it into triangles by removing one outward corner
 * after another. The tests for a corner assume one direction of travel, so triangulate first
 * orders the corners to have a positive area. The triangles refer to the path as it was given.
 */
#include "lumencore/scene/Geom.h"

namespace fern::lumencore {

namespace {

double cross(Point a, Point b) { return a.x * b.y - a.y * b.x; }
Point operator-(Point a, Point b) { return {a.x - b.x, a.y - b.y}; }

// A point on an edge counts as inside.
bool isInTriangle(Point p, Point a, Point b, Point c) {
    return cross(p - a, a - b) >= 0 && cross(p - b, b - c) >= 0 && cross(p - c, c - a) >= 0;
}

// Whether the corner between two others can be cut off: it points outwards, and no other corner lies in it.
bool isEar(std::span<const Point> path, const std::vector<std::uint32_t>& left, std::size_t u, std::size_t v,
           std::size_t w) {
    const Point a = path[left[u]], b = path[left[v]], c = path[left[w]];
    // This is twice the corner's area; inward and nearly straight corners fail.
    if (cross(b - a, c - a) < 0.00001) return false;
    for (std::size_t i = 0; i < left.size(); ++i)
        if (i != u && i != v && i != w && isInTriangle(path[left[i]], a, b, c)) return false;
    return true;
}

}  // namespace

double Geom::polygonArea(std::span<const Point> path) {
    double twice = 0;
    // Starts with the edge from the last point to the first. The square (0,0), (2,0), (2,2), (0,2)
    // gives 8, hence an area of 4.
    for (std::size_t i = 0, j = path.size() - 1; i < path.size(); j = i++) twice += cross(path[j], path[i]);
    return twice / 2;
}

bool Geom::triangulate(std::vector<std::uint32_t>& out, std::span<const Point> path) {
    out.clear();
    if (path.size() < 3) return false;

    std::vector<std::uint32_t> left(path.size());
    const bool isClockwise = polygonArea(path) > 0;
    for (std::size_t i = 0; i < left.size(); ++i) left[i] = std::uint32_t(isClockwise ? i : left.size() - 1 - i);

    std::size_t position = left.size() - 1;
    for (std::size_t attempts = 2 * left.size(); left.size() > 2; --attempts) {
        // Two rounds without an ear end the search; out keeps the triangles found so far.
        if (attempts == 0) return false;
        const std::size_t u = position < left.size() ? position : 0;
        const std::size_t v = (u + 1) % left.size();
        const std::size_t w = (v + 1) % left.size();
        // After a cut this is the corner that followed. A square gives 3, 0, 1 and then 1, 2, 3.
        position = v;
        if (!isEar(path, left, u, v, w)) continue;
        out.insert(out.end(), {left[u], left[v], left[w]});
        left.erase(left.begin() + std::ptrdiff_t(v));
        // The loop takes one off again, which leaves two full rounds.
        attempts = 2 * left.size() + 1;
    }
    return true;
}

}  // namespace fern::lumencore
