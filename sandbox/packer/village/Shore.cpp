/*
 * Turns tiles of water into smooth closed lines, and lines into paths to paint. shoresOf walks
 * along the tiles' edges, cuts the corners and smooths the steps away; roundedShore only cuts
 * corners. A loop does not repeat its first point at the end, so the code wraps its indices.
 * pathOf relies on the water being on the right.
 */
#include "sandbox/packer/village/Shore.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <vector>

namespace fern::packer {
namespace {

// The edges of the water, corner by corner.
std::vector<Shore> outlinesOf(const std::set<std::pair<int, int>>& water) {
    // Edges run with the water on their right, so that each ends where the next begins.
    std::map<std::pair<int, int>, std::vector<std::pair<int, int>>> next;
    for (auto [c, r] : water) {
        // The single tile (0, 0) gives the loop (0, 0), (1, 0), (1, 1), (0, 1).
        if (!water.contains({c, r - 1})) next[{c, r}].push_back({c + 1, r});
        if (!water.contains({c + 1, r})) next[{c + 1, r}].push_back({c + 1, r + 1});
        if (!water.contains({c, r + 1})) next[{c + 1, r + 1}].push_back({c, r + 1});
        if (!water.contains({c - 1, r})) next[{c, r + 1}].push_back({c, r});
    }
    std::vector<Shore> loops;
    while (!next.empty()) {
        Shore loop;
        auto corner = next.begin()->first;
        // Each corner has as many ways in as out, so the walk can only run out of ways where it
        // began. Where two tiles touch just at a corner, one loop may pass it twice.
        while (next.contains(corner)) {
            loop.push_back({double(corner.first), double(corner.second)});
            auto& ways = next[corner];
            const auto to = ways.back();
            ways.pop_back();
            if (ways.empty()) next.erase(corner);
            corner = to;
        }
        loops.push_back(std::move(loop));
    }
    return loops;
}

// Two points on each edge replace the corners, which doubles their number: 4, 8, 16.
Shore withCornersCut(const Shore& loop) {
    Shore rounder;
    for (std::size_t i = 0; i < loop.size(); ++i) {
        const Point a = loop[i], b = loop[(i + 1) % loop.size()];
        for (const double k : {0.25, 0.75}) rounder.push_back({std::lerp(a.x, b.x, k), std::lerp(a.y, b.y, k)});
    }
    return rounder;
}

// Each point goes so far towards the middle of its neighbours. A step back after each step forward keeps the size.
void relax(Shore& loop, double share) {
    // Every point must move by its neighbours' old places, not by those already changed.
    const Shore old = loop;
    for (std::size_t i = 0; i < loop.size(); ++i) {
        const Point a = old[(i + loop.size() - 1) % loop.size()], b = old[(i + 1) % loop.size()];
        loop[i].x += share * ((a.x + b.x) / 2 - old[i].x);
        loop[i].y += share * ((a.y + b.y) / 2 - old[i].y);
    }
}

}  // namespace

std::set<std::pair<int, int>> waterTiles(const Value& stretches) {
    std::set<std::pair<int, int>> tiles;
    // [3, 0, 2] gives (3, 0), (3, 1) and (3, 2).
    for (const Value& stretch : stretches.items())
        for (int row = stretch[1].toInt(); row <= stretch[2].toInt(); ++row) tiles.emplace(stretch[0].toInt(), row);
    return tiles;
}

std::vector<Shore> shoresOf(const std::set<std::pair<int, int>>& water) {
    std::vector<Shore> shores = outlinesOf(water);
    for (Shore& shore : shores) {
        for (int pass = 0; pass < 3; ++pass) shore = withCornersCut(shore);
        // The step back is slightly larger, since equal steps would still shrink the loop.
        for (int pass = 0; pass < 1600; ++pass) relax(shore, 0.6), relax(shore, -0.6015);
    }
    return shores;
}

Shore roundedShore(Shore corners) {
    for (int pass = 0; pass < 4; ++pass) corners = withCornersCut(corners);
    return corners;
}

// Counts the edges crossed to the right of the place; an odd number means inside. Level edges fail
// the first test, so the division never meets a 0.
bool isInside(const Shore& shore, Point place) {
    bool inside = false;
    for (std::size_t i = 0, j = shore.size() - 1; i < shore.size(); j = i++) {
        const Point a = shore[i], b = shore[j];
        if ((a.y > place.y) != (b.y > place.y) && place.x < a.x + (b.x - a.x) * (place.y - a.y) / (b.y - a.y))
            inside = !inside;
    }
    return inside;
}

// Measures to the points, not to the edges between them, so the line needs dense points. Without
// any, the result is 1e9.
double distanceTo(const Shore& shore, Point place) {
    double nearest = 1e9;
    for (const Point& point : shore) nearest = std::min(nearest, std::hypot(point.x - place.x, point.y - place.y));
    return nearest;
}

Path pathOf(const Shore& shore, const MapPlane& plane, double inward) {
    std::vector<Point> points;
    for (std::size_t i = 0; i < shore.size(); ++i) {
        const Point a = shore[(i + shore.size() - 1) % shore.size()], b = shore[(i + 1) % shore.size()];
        // Where the line runs along (1, 0), the point moves along (0, 1), into the water on its
        // right.
        const double dx = b.x - a.x, dy = b.y - a.y, length = std::max(0.001, std::hypot(dx, dy));
        points.push_back(plane.at(shore[i].x - dy / length * inward, shore[i].y + dx / length * inward));
    }
    return Path::polygon(points);
}

}  // namespace fern::packer
