/*
 * Puts poles and ribbon around the outline of a set of floor tiles and takes them down again. The
 * four outer corners are found first, then each edge between them is filled with small poles and
 * ribbon pieces. The pieces are remembered in two lists, because far ones are effect nodes of the
 * building and near ones are children of its node.
 */
#include "buildings/construction/SiteRibbons.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "buildings/Look.h"
#include "core/Config.h"
#include "world/WorldObject.h"

namespace fern {

using lumencore::Node;

namespace {

constexpr double halfWidth = Config::TRANSFORMED_TILE_WIDTH / 2, halfHeight = Config::TRANSFORMED_TILE_HEIGHT / 2;

enum Corner { BACK, LEFT, FRONT, RIGHT, CORNERS };

// The tiles must not be empty. Each corner is the outermost tile in its direction, moved out by
// half a tile: a single tile at (0, 0) has its back at (0, -halfHeight) and its right at
// (halfWidth, 0).
std::array<Point, CORNERS> cornersOf(const std::vector<Point>& tiles) {
    const Point back = std::ranges::min(tiles, {}, &Point::y), front = std::ranges::max(tiles, {}, &Point::y);
    const Point left = std::ranges::min(tiles, {}, &Point::x), right = std::ranges::max(tiles, {}, &Point::x);
    return {Point{back.x, back.y - halfHeight}, Point{left.x - halfWidth, left.y}, Point{front.x, front.y + halfHeight},
            Point{right.x + halfWidth, right.y}};
}

}  // namespace

void SiteRibbons::putUp(WorldObject& building, const std::vector<Point>& floorTiles) {
    takeDown(building);
    if (floorTiles.empty()) return;
    const std::array<Point, CORNERS> corners = cornersOf(floorTiles);
    for (std::size_t i = 0; i < CORNERS; ++i) add(building, "stack_big", corners[i], i == BACK);
    // The edges run back, left, front, right and around to the back again. The two that meet at
    // the back corner lie behind the building.
    for (std::size_t i = 0; i < CORNERS; ++i)
        addEdge(building, corners[i], corners[(i + 1) % CORNERS], i == BACK || i == RIGHT);
}

// A piece of ribbon is as long as a tile, and runs upward from where it is placed.
void SiteRibbons::addEdge(WorldObject& building, Point from, Point to, bool isBehind) {
    const double dx = to.x > from.x ? halfWidth : -halfWidth, dy = to.y > from.y ? halfHeight : -halfHeight;
    const auto along = [&](int steps) { return Point{from.x + steps * dx, from.y + steps * dy}; };
    // Each step covers half a tile width: corners 3 halfWidth apart get 3 pieces of ribbon and 2
    // small poles, as the big poles already stand at the ends.
    const int pieces = int(std::lround(std::abs(to.x - from.x) / halfWidth));

    for (int i = 1; i < pieces; ++i) add(building, "stack_small", along(i), isBehind);
    // On an edge that runs down the screen a piece starts from its lower end, hence i + 1. Edges
    // that rise to the right keep the clip as drawn, the others mirror it.
    for (int i = 0; i < pieces; ++i)
        add(building, isBehind ? "ribbon_shadow" : "ribbon_light", along(dy > 0 ? i + 1 : i), isBehind)
            .setScaleX(dx * dy < 0 ? 1 : -1);
}

Node& SiteRibbons::add(WorldObject& building, const char* clipName, Point place, bool isBehind) {
    const Ref<lumencore::Clip> clip = Look{clipName}.clip(0);
    const Ref<Node> node = isBehind ? building.addFXRenderable(clip) : make<Node>();
    node->touchEnabled = false;
    if (!isBehind) {
        node->addRenderable(clip);
        building.node->addChild(node);
    }
    node->setPosition(place.x, place.y);
    (isBehind ? behind_ : inFront_).push_back(node);
    return *node;
}

void SiteRibbons::takeDown(WorldObject& building) {
    // The lists are emptied as they are read, so taking down twice does no harm.
    for (const Ref<Node>& node : std::exchange(inFront_, {})) node->detachFromParent();
    for (const Ref<Node>& node : std::exchange(behind_, {})) building.removeFXNode(node);
}

}  // namespace fern
