/*
 * Looks for paths over small maps drawn as text and checks where they lead, where they end and
 * what cannot be reached. villageOf turns a drawing into a saved map, and findPath asks the finder
 * between two tiles; getPath then gives the points of the latest search. TileCoords are written
 * row first here, while getTile and getNode take the column first. The nodes of the finder lie
 * twice as close as the tiles, so a walker can follow the rim of the water or stop at an edge.
 */
#include "world/path/PathFinder.h"

#include <gtest/gtest.h>

#include "core/G.h"
#include "tests/support/TestVillage.h"
#include "world/GameManager.h"
#include "world/map/Tile.h"
#include "world/map/TransformationUtil.h"

using namespace fern;

namespace {

// A village of this ground: rows of tiles, "." free and "~" water.
Value groundOf(const std::vector<std::string>& rows) {
    Value tiles = Value::list();
    for (int row = 0; row < int(rows.size()); ++row)
        for (int column = 0; column < int(rows[std::size_t(row)].size()); ++column)
            tiles.push(Value{{"key", Value::list({column, row})},
                             {"value", {{"occupied", rows[std::size_t(row)][std::size_t(column)] == '~'}}}});
    return tiles;
}

TestVillage::Given villageOf(const std::vector<std::string>& rows) {
    // The width is taken from the first row, so there must be at least one row and all should be
    // equally long.
    return {.playerState = {{"map_size", Value::list({int(rows[0].size()), int(rows.size())})},
                            {"game_map", groundOf(rows)}}};
}

bool findPath(TileCoords from, TileCoords to) {
    // Both tiles are dereferenced, so the coordinates must lie on the map.
    return PathFinder::findPath(*G::getTileByCoords(from), *G::getTileByCoords(to));
}

// It is entered at its lower corner, and by nobody else.
struct Hall : WorldObject {
    std::string_view getClassName() const override { return "Hall"; }
    BaseOffset createBaseOffset() const override { return {-1, -1, 2, 2}; }
    void getEndNodes(const PathfinderNode&, PathNodes& endNodes) const override {
        // Node coordinates are twice those of the tiles: with its anchor at 3, 3 the hall is
        // entered at node 10, 10.
        endNodes.push_back(PathFinder::getNode(2 * getAnchor().column + 4, 2 * getAnchor().row + 4));
    }
};

Point centreOf(TileCoords tile) { return G::getTileByCoords(tile)->transformedCenter; }

}  // namespace

TEST(PathFinder, WalksAroundTheWaterToTheEdgeOfTheTarget) {
    TestVillage village(villageOf({".......",  //
                                   ".......",  //
                                   "..~~~~.",  //
                                   "..~~~~.",  //
                                   "......."}));
    // From row 1 above the water to row 4 below it, with columns 2 to 5 of the rows between them
    // flooded.
    const TileCoords start = {1, 3}, target = {4, 3};
    ASSERT_TRUE(findPath(start, target));
    const std::vector<Point> path = PathFinder::getPath();
    EXPECT_EQ(centreOf(start), path.front());
    EXPECT_NE(centreOf(target), path.back());
    // The path stops at the edge of the target and not at its centre, so the tile is found one
    // unit further down.
    EXPECT_EQ(target, TransformationUtil::getTileCoordsUnderPoint({path.back().x, path.back().y + 1}));
    for (const Point& point : path) {
        const TileCoords tile = TransformationUtil::getTileCoordsUnderPoint(point);
        EXPECT_FALSE(tile.inRange(3, 4, 2, 3)) << tile.toString();  // the rim of the water can be walked on
    }
}

TEST(PathFinder, KnowsWhatCanBeReached) {
    TestVillage village(villageOf({".......",  //
                                   ".......",  //
                                   "..~.~~~",  //
                                   "..~.~.~",  //
                                   "..~.~~~",  //
                                   "..~...."}));
    const struct {
        TileCoords from, to;
        bool isReached, isWalk;
    } cases[] = {
        {{3, 1}, {3, 1}, true, false},   // where one stands
        {{3, 1}, {5, 3}, true, true},    // around the water
        {{3, 1}, {3, 5}, false, false},  // an island
        {{3, 1}, {0, 0}, true, true},    // the first row and column, from the tile beside them
        {{3, 1}, {3, 2}, true, true},    // the water's edge
    };
    for (const auto& [from, to, isReached, isWalk] : cases) {
        EXPECT_EQ(isReached, findPath(from, to)) << to.toString();
        EXPECT_EQ(isWalk, !PathFinder::getPath().empty()) << to.toString();
    }
}

TEST(PathFinder, LeadsOutOfWhatWasBuiltAroundTheWalker) {
    TestVillage village(villageOf({8, "........"}));
    make<Hall>()->addToMap(3, 3);
    PathFinder::cleanMap();
    // The walk begins inside the hall that now stands on the walker's tile, and it must still find
    // a way out.
    EXPECT_TRUE(findPath({3, 3}, {6, 1}));
    EXPECT_TRUE(findPath({3, 1}, {3, 6}));
    EXPECT_FALSE(PathFinder::getNode(6, 7)->walkable) << "others walk around it";
    // The same question as the first search, put to Reach: column 1, row 6 is the tile written {6,
    // 1} above.
    EXPECT_TRUE(PathFinder::Reach(*G::getTile(3, 3)).leadsTo(*G::getTile(1, 6)));
}

TEST(PathFinder, FollowsTheVillageOnScreen) {
    TestVillage village(villageOf({"....", "....", "....", "...."}));
    ASSERT_TRUE(findPath({1, 1}, {3, 3}));

    // The fresh grid must take over the tiles that are already there, or the next search would
    // fail.
    PathFinder::createGrid();  // a player state has arrived, and the village still stands
    EXPECT_TRUE(findPath({1, 1}, {3, 3}));

    G::gameMgr->destroyVillage(true);
    // Two full rows of water now cross the map. The target lies in the second, so its edge cannot
    // be touched from row 1 either.
    G::gameMgr->initGame(groundOf({"....", "....", "~~~~", "~~~~", "...."}), Value::list());
    EXPECT_FALSE(findPath({1, 1}, {3, 3}));
}

TEST(PathFinder, TheDogComesToTheMiddle) {
    TestVillage village(villageOf({".....", ".....", "...~~", "...~."}));
    const auto pathTo = [](TileCoords target) {
        return PathFinder::getDogPath(*G::getTile(1, 1), *G::getTileByCoords(target));
    };
    const Point here = centreOf({1, 1}), there = centreOf({1, 3});
    // Even without a walk the dog gets one point, the centre of its tile moved down by 0.05.
    EXPECT_EQ((std::vector<Point>{{here.x, here.y + 0.05}}), pathTo({1, 1}));
    ASSERT_TRUE(pathTo({1, 3}));
    EXPECT_EQ((Point{there.x, there.y + 0.05}), pathTo({1, 3})->back());
    // Two tiles are four steps of half a tile, which makes 5 points with the start.
    EXPECT_EQ(5u, pathTo({1, 3})->size());
    EXPECT_FALSE(pathTo({3, 4}));  // an island
}
