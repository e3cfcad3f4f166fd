/*
 * Turns the active tiles into walkable nodes and answers questions about them: a way for heroes, a
 * flood of all that can be reached, and a way for the dog. Marking is put off until a search needs
 * it: checkIfWalkableMarked blocks the grid and marks the tiles only when walkableMarked has been
 * cleared. The grid and the lists are shared, so each search overwrites what the last one left in
 * the nodes. Before createGrid the grid is empty, every node lookup gives null, and no way is
 * found between different tiles.
 */
#include "world/path/PathFinder.h"

#include <algorithm>

#include "core/Config.h"
#include "core/G.h"
#include "world/map/Tile.h"
#include "world/map/TransformationUtil.h"
#include "world/path/AStar.h"
#include "world/path/Grid.h"

namespace fern {

namespace {

Grid grid;
AStar aStar;
std::vector<TileCoords> activeTiles;
std::vector<Point> path;
PathNodes nodesOfTile;  // kept only for its memory

// The border of the map counts as its outside: the first column and the first row are reached from the second ones.
bool coordsInBounds(const PathfinderNode& node) {
    // With 40 columns the grid is 83 nodes wide and x may run from 2 to 80. Centres are odd, so
    // the columns 1 (x = 3) to 39 (x = 79) pass.
    return node.x > 1 && node.y > 1 && node.x <= grid.numCols() - 3 && node.y <= grid.numRows() - 3;
}

void markTile(const Tile& tile, PathfinderNode& centre) {
    nodesOfTile.clear();
    if (tile.collider)
        tile.collider->getEndNodes(centre, nodesOfTile);
    else if (!tile.isLake())
        PathFinder::addNodesAround(centre, nodesOfTile);
    centre.walkable = tile.collider ? tile.collider->getObjectWalkability() : !tile.collides;
    // These nodes are only opened here, never shut, so an edge shared by two tiles stays walkable
    // whichever of them is marked first.
    for (PathfinderNode* node : nodesOfTile) node->walkable = true;
}

const PathNodes& endNodesOf(const Tile& tile, const PathfinderNode& centre) {
    // The caller gets the shared list itself, which holds only until the next call that refills
    // it.
    nodesOfTile.clear();
    if (tile.collider)
        tile.collider->getEndNodes(centre, nodesOfTile);
    else
        tile.getEndNodes(centre, nodesOfTile);
    return nodesOfTile;
}

// Something large may have been built around a walker. It lets him out, and nobody else through.
void openWayOut(const Tile& start) {
    PathfinderNode* const centre = PathFinder::mapCoordsToNode(start.coords);
    if (!start.collider || !centre) return;
    nodesOfTile.clear();
    PathFinder::addNodesAround(*centre, nodesOfTile);
    // One walkable node around the centre is enough: the walker is not shut in, and the marks stay
    // as they are.
    if (std::ranges::any_of(nodesOfTile, &PathfinderNode::walkable)) return;

    const Rectangle base = start.collider->getBaseTileRect();
    // At 105 units a tile, a base from 210 to 420 gives 4 and 8, so the loop covers 5 to 7, inside
    // the border. Nodes with both numbers odd are tile centres and stay as they were; only the
    // edges and corners between them open.
    const auto firstNode = [](double place) { return 2 * int(place / Config::TILE_SIZE); };
    for (int x = firstNode(base.x) + 1; x < firstNode(base.right()); ++x)
        for (int y = firstNode(base.y) + 1; y < firstNode(base.bottom()); ++y)
            if (PathfinderNode* node = PathFinder::getNode(x, y); node && (x % 2 == 0 || y % 2 == 0))
                node->walkable = true;
    PathFinder::cleanMap();  // for the next search
}

Point pointOf(int x, int y) {
    // Halving drops the remainder, so a node on an edge belongs to the tile whose left or upper
    // edge it is. Node (6, 7) falls to column 3, row 3, whose centre is (7, 7), and is the middle
    // of its left edge.
    const Point centre = TransformationUtil::tileCoordsToWorld({.row = y / 2, .column = x / 2});
    const bool isOnLeftEdge = x % 2 == 0, isOnUpperEdge = y % 2 == 0;
    if (isOnLeftEdge && isOnUpperEdge) return {centre.x, centre.y - Config::TRANSFORMED_TILE_HEIGHT / 2};
    if (isOnUpperEdge) return {centre.x + 32.25, centre.y - 15.25};
    if (isOnLeftEdge) return {centre.x - 32.25, centre.y - 15.25};
    return centre;
}

}  // namespace

// --- The ground

void PathFinder::createGrid() {
    // Replaces all nodes, so pointers into the old grid and any Reach made on it no longer hold.
    // 40 columns give the numbers 0 to 82.
    grid = Grid(2 * G::cfg->COLUMN_CNT + 3, 2 * G::cfg->ROW_CNT + 3);
    walkableMarked = false;
}

void PathFinder::addActiveTiles(int row, int column) { activeTiles.push_back({row, column}); }

void PathFinder::resetActiveTiles() {
    activeTiles.clear();
    cleanMap();
}

void PathFinder::cleanMap() { walkableMarked = false; }

void PathFinder::markWalkable() {
    for (const TileCoords& coords : activeTiles) {
        const Ref<Tile> tile = G::getTileByCoords(coords);
        PathfinderNode* centre = mapCoordsToNode(coords);
        if (tile && centre && coordsInBounds(*centre)) markTile(*tile, *centre);
    }
}

void PathFinder::checkIfWalkableMarked() {
    if (std::exchange(walkableMarked, true)) return;
    grid.blockAll();
    markWalkable();
}

PathfinderNode* PathFinder::getNode(int x, int y) { return grid.getNode(x, y); }

void PathFinder::addNodesAround(const PathfinderNode& node, PathNodes& nodes) {
    constexpr int offsets[][2] = {{-1, -1}, {-1, 1}, {1, -1}, {1, 1}, {1, 0}, {0, 1}, {-1, 0}, {0, -1}};
    for (const auto& [x, y] : offsets)
        if (PathfinderNode* neighbour = getNode(node.x + x, node.y + y)) nodes.push_back(neighbour);
}

// --- Heroes and villagers

bool PathFinder::findPath(const Tile& startTile, const Tile& targetTile) {
    path.clear();
    // The path is empty here as well as after a failure, so only the result tells the two apart.
    if (startTile.coords == targetTile.coords) return true;
    checkIfWalkableMarked();
    // Must follow the marking, which would block the opened nodes again, and come before
    // endNodesOf, as both fill the same list.
    openWayOut(startTile);
    PathfinderNode* start = mapCoordsToNode(startTile.coords);
    const PathfinderNode* target = mapCoordsToNode(targetTile.coords);
    if (!start || !target) return false;

    for (const PathfinderNode* node : aStar.findPath(grid, *start, endNodesOf(targetTile, *target)))
        path.push_back(pointOf(node->x, node->y));
    return !path.empty();
}

const std::vector<Point>& PathFinder::getPath() { return path; }

PathFinder::Reach::Reach(const Tile& startTile) : start_(startTile.coords) {
    checkIfWalkableMarked();
    openWayOut(startTile);
    PathfinderNode* start = mapCoordsToNode(start_);
    // search_ then stays -1, a number that no node carries, and only the start tile itself counts
    // as reached.
    if (!start) return;
    start->search = search_ = grid.beginSearch();
    PathNodes reached = {start}, around;
    // The list is both queue and result: it grows while it is walked through, hence the index,
    // which stays good when the vector moves its memory.
    for (std::size_t next = 0; next < reached.size(); ++next) {
        around.clear();
        addNodesAround(*reached[next], around);
        // The exchange stamps the node while asking for its old number, so none is added twice.
        for (PathfinderNode* node : around)
            if (node->walkable && std::exchange(node->search, search_) != search_) reached.push_back(node);
    }
}

bool PathFinder::Reach::leadsTo(const Tile& targetTile) const {
    if (targetTile.coords == start_) return true;
    const PathfinderNode* target = mapCoordsToNode(targetTile.coords);
    return target && std::ranges::any_of(endNodesOf(targetTile, *target),
                                         [&](const PathfinderNode* node) { return node->search == search_; });
}

// --- The dog

namespace {

constexpr int DOG_OFFSETS[][2] = {{0, -1}, {-1, 0}, {1, 0}, {0, 1}};

bool isBeside(const PathfinderNode& node, const Tile& tile) {
    return tile.collider ? tile.collider->optionalCornerReqMet(node) : tile.optionalCornerReqMet(node);
}

// Reaches every node that the dog can, the nearest first, until it comes to the target. Otherwise the way ends at the
// node beside the destination that lies nearest to the start.
const PathfinderNode* findForDog(PathfinderNode& start, const PathfinderNode& target, const Tile& destination) {
    const int number = grid.beginSearch();
    start.search = number;
    start.parent = nullptr;
    PathNodes reached = {&start};
    // Nearest counts columns plus rows from the start, not the steps walked; among equals the one
    // reached first stays.
    const PathfinderNode* nearest = nullptr;
    const auto distance = [&](const PathfinderNode& node) {
        return std::abs(node.x - start.x) + std::abs(node.y - start.y);
    };
    for (std::size_t next = 0; next < reached.size(); ++next) {
        PathfinderNode* const node = reached[next];
        // Only happens if the target's centre is walkable or is the start itself; otherwise the
        // search runs through everything within reach and falls back on nearest.
        if (node == &target) return node;
        if (isBeside(*node, destination) && (!nearest || distance(*node) < distance(*nearest))) nearest = node;
        for (const auto& [x, y] : DOG_OFFSETS) {
            PathfinderNode* neighbour = grid.getNode(node->x + x, node->y + y);
            if (!neighbour || !neighbour->walkable || neighbour->search == number) continue;
            neighbour->search = number;
            neighbour->parent = node;
            reached.push_back(neighbour);
        }
    }
    return nearest;
}

}  // namespace

std::optional<std::vector<Point>> PathFinder::getDogPath(const Tile& startTile, const Tile& destinationTile) {
    checkIfWalkableMarked();
    openWayOut(startTile);
    PathfinderNode* start = mapCoordsToNode(startTile.coords);
    const PathfinderNode* target = mapCoordsToNode(destinationTile.coords);
    const PathfinderNode* end = start && target ? findForDog(*start, *target, destinationTile) : nullptr;
    if (!end) return {};

    // The dog runs along the upper edges of what it walks on, and only comes down to the middle of its target.
    std::vector<Point> points;
    // The points are gathered from the end back to the start, so the target's comes first until
    // the list is reversed. A dog already on its target gets just this one point.
    if (end == target) {
        const Point centre = destinationTile.transformedCenter;
        points.push_back({centre.x, centre.y + 0.05});
        end = end->parent;
    }
    // One node less in both directions moves a centre such as (7, 7) to (6, 6), the upper corner
    // of the same tile. Nodes in column or row 0 have no such neighbour and are left out.
    for (; end; end = end->parent)
        if (end->x > 0 && end->y > 0) points.push_back(pointOf(end->x - 1, end->y - 1));
    std::ranges::reverse(points);
    return points;
}

}  // namespace fern
