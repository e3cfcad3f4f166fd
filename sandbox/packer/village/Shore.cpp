#include "sandbox/packer/village/Shore.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <vector>

namespace fern::packer {
namespace {

// The edges of the water, corner by corner.
std::vector<std::vector<Point>> outlinesOf(const std::set<std::pair<int, int>>& water) {
    // Edges run with the water on their right, so that each ends where the next begins.
    std::map<std::pair<int, int>, std::vector<std::pair<int, int>>> next;
    for (auto [c, r] : water) {
        if (!water.contains({c, r - 1})) next[{c, r}].push_back({c + 1, r});
        if (!water.contains({c + 1, r})) next[{c + 1, r}].push_back({c + 1, r + 1});
        if (!water.contains({c, r + 1})) next[{c + 1, r + 1}].push_back({c, r + 1});
        if (!water.contains({c - 1, r})) next[{c, r + 1}].push_back({c, r});
    }
    std::vector<std::vector<Point>> loops;
    while (!next.empty()) {
        std::vector<Point> loop;
        auto corner = next.begin()->first;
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

}  // namespace

std::set<std::pair<int, int>> waterTiles(const Value& stretches) {
    std::set<std::pair<int, int>> tiles;
    for (const Value& stretch : stretches.items())
        for (int row = stretch[1].toInt(); row <= stretch[2].toInt(); ++row) tiles.emplace(stretch[0].toInt(), row);
    return tiles;
}

Path shoreOf(const std::set<std::pair<int, int>>& water, const MapPlane& plane, double inward) {
    Path path;
    for (auto loop : outlinesOf(water)) {
        // The middles of the edges turn steps into slopes; cutting corners then makes them round.
        for (int pass = 0; pass < 4; ++pass) {
            std::vector<Point> rounder;
            for (std::size_t i = 0; i < loop.size(); ++i) {
                const Point a = loop[i], b = loop[(i + 1) % loop.size()];
                auto between = [&](double k) { return Point{a.x + (b.x - a.x) * k, a.y + (b.y - a.y) * k}; };
                if (pass == 0)
                    rounder.push_back(between(0.5));
                else
                    rounder.insert(rounder.end(), {between(0.25), between(0.75)});
            }
            loop = std::move(rounder);
        }
        std::vector<Point> points;
        for (std::size_t i = 0; i < loop.size(); ++i) {
            const Point a = loop[(i + loop.size() - 1) % loop.size()], b = loop[(i + 1) % loop.size()];
            const double dx = b.x - a.x, dy = b.y - a.y, length = std::max(0.001, std::hypot(dx, dy));
            points.push_back(plane.at(loop[i].x - dy / length * inward, loop[i].y + dx / length * inward));
        }
        path = path + Path::polygon(points);
    }
    return path;
}

}  // namespace fern::packer
