/*
 * Finds a way by best-first search, where a node's f is the way walked so far plus an estimate of
 * the rest. The usable end nodes are flagged in the grid, and search expands node after node until
 * it takes a flagged one off the open list. The parent links then lead back to the start and are
 * reversed into the path. What a search writes stays in the shared nodes, so a search number tells
 * fresh values from old ones.
 */
#include "world/path/AStar.h"

#include <algorithm>

#include "world/path/Grid.h"

namespace fern {

namespace {

constexpr double STRAIGHT_COST = 1;
constexpr double DIAGONAL_COST = 1.4142135623730951;

// As if nothing stood in the way.
double distance(const PathfinderNode& from, const PathfinderNode& to) {
    const int dx = std::abs(from.x - to.x), dy = std::abs(from.y - to.y);
    const int diagonal = std::min(dx, dy);
    // With dx = 3 and dy = 1 there is one diagonal step and 3 + 1 - 2 = 2 straight ones, about
    // 3.41.
    return DIAGONAL_COST * diagonal + STRAIGHT_COST * (dx + dy - 2 * diagonal);
}

}  // namespace

const PathNodes& AStar::findPath(Grid& grid, PathfinderNode& start, const PathNodes& endNodes) {
    path_.clear();
    const PathfinderNode* aim = nullptr;
    for (PathfinderNode* node : endNodes) {
        // The start counts even when it is not walkable, so a walker who already stands at an end
        // node gets a path of one node.
        node->endNode = node->walkable || node == &start;
        if (node->endNode && (!aim || distance(start, *node) < distance(start, *aim))) aim = node;
    }
    if (aim)
        for (PathfinderNode* node = search(grid, start, *aim); node; node = node->parent) path_.push_back(node);
    // The flags live in the shared grid, and one left behind would stop a later search too early.
    for (PathfinderNode* node : endNodes) node->endNode = false;
    std::ranges::reverse(path_);
    return path_;
}

PathfinderNode* AStar::search(Grid& grid, PathfinderNode& start, const PathfinderNode& aim) {
    const int number = grid.beginSearch();
    start.search = number;
    start.parent = nullptr;
    start.g = 0;
    start.f = distance(start, aim);

    open_.clear();
    PathfinderNode* node = &start;
    while (node && !node->endNode) {
        expand(grid, *node, aim, number);
        node = open_.pop();
    }
    return node;
}

void AStar::expand(Grid& grid, PathfinderNode& node, const PathfinderNode& aim, int number) {
    const int lastX = std::min(node.x + 1, grid.numCols() - 1), lastY = std::min(node.y + 1, grid.numRows() - 1);
    for (int x = std::max(node.x - 1, 0); x <= lastX; ++x)
        for (int y = std::max(node.y - 1, 0); y <= lastY; ++y) {
            PathfinderNode& neighbour = grid.at(x, y);
            if (!neighbour.walkable || &neighbour == &node) continue;

            const double g = node.g + (x == node.x || y == node.y ? STRAIGHT_COST : DIAGONAL_COST);
            const double f = g + distance(neighbour, aim);
            const bool isKnown = neighbour.search == number;
            // The f of an unknown node is left from an earlier search and must not be compared.
            if (isKnown && neighbour.f <= f) continue;
            neighbour.search = number;
            neighbour.parent = &node;
            neighbour.g = g;
            neighbour.f = f;
            if (!isKnown) open_.push(&neighbour);  // a known one keeps its place, and is not looked at twice
        }
}

}  // namespace fern
