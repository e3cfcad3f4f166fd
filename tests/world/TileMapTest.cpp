/*
 * Checks how tiles, world points and screen points are converted into each other, in which order
 * the iterators visit tiles, and when a tile counts as water, fogged or empty. Expected positions
 * are written out as numbers, so a change in the projection shows here first. TileCoords hold the
 * row before the column, while G::getTile and G::tiles take the column first.
 */
#include "world/map/TileMap.h"

#include <cmath>
#include <gtest/gtest.h>

#include "core/G.h"
#include "tests/support/TestVillage.h"
#include "world/camera/Camera.h"
#include "world/map/TransformationUtil.h"

using namespace fern;

namespace {

// Sets just the size and gives no tile records, so the tiles start as water.
TestVillage::Given mapOf(int columns, int rows) {
    return {.playerState = {{"map_size", Value::list({columns, rows})}}};
}

}  // namespace

TEST(TileMap, LiesOnTheScreenAsADiamond) {
    TestVillage village;
    const Point far = G::getTile(0, 0)->transformedCenter;
    const Point right = G::getTile(1, 0)->transformedCenter, left = G::getTile(0, 1)->transformedCenter;
    EXPECT_NEAR(36 * 74.46 + 150 - 0.19, far.x, 0.01);
    EXPECT_NEAR(524.5 + 35.64, far.y, 0.01);
    // A step along the columns goes right and down, a step along the rows left and down, which
    // makes the square map a diamond.
    EXPECT_NEAR(74.06, right.x - far.x, 0.01);
    EXPECT_NEAR(-74.43, left.x - far.x, 0.01);
    EXPECT_NEAR(35.73, right.y - far.y, 0.01);
    EXPECT_NEAR(35.55, left.y - far.y, 0.01);

    // The row comes first, while the map is indexed by column.
    EXPECT_EQ(G::tiles[5][2]->transformedCenter, TransformationUtil::tileCoordsToWorld({2, 5}));
    EXPECT_EQ((TileCoords{2, 5}), TransformationUtil::getTileCoordsUnderPoint(G::tiles[5][2]->transformedCenter));
}

TEST(TileMap, FindsTheTileUnderAPoint) {
    TestVillage village;
    const struct {
        // The x coordinate decides the column and y the row, so 1000, 500 is row 4, column 9.
        Point flat;  // in tile space
        TileCoords clamped;
        bool isOnTheMap;
    } cases[] = {{{1000, 500}, {4, 9}, true},
                 {{-50, 500}, {4, 0}, true},  // coordinates are cut toward zero
                 {{-105, 500}, {4, 0}, false},
                 {{1e7, -1e7}, {0, 35}, false}};
    for (const auto& [flat, clamped, isOnTheMap] : cases) {
        const Point point = TransformationUtil::tileToWorld(flat);
        EXPECT_EQ(clamped, TransformationUtil::getTileUnderPoint(point)->coords) << flat.x;
        EXPECT_EQ(isOnTheMap, bool(TransformationUtil::getTileUnderPoint(point, false))) << flat.x;
    }

    G::camera->setCurrentZoom(0.9);
    G::camera->setCenterPosition(2000, 1500);
    const Point onScreen = TransformationUtil::worldToStage({2100, 1400}),
                back = TransformationUtil::stageToWorld(onScreen);
    // The point lies 100 to the right of the camera's centre, so at zoom 0.9 it appears 90 pixels
    // right of the middle of a screen 1024 wide, at 602.
    EXPECT_NEAR(1024 / 2 + 100 * 0.9, onScreen.x, 1);
    EXPECT_NEAR(2100, back.x, 1e-6);
    EXPECT_NEAR(1400, back.y, 1e-6);
}

TEST(TileMap, IsWalkedTileByTile) {
    TestVillage village(mapOf(2, 3));
    const auto walk = [](auto first, auto next) {
        std::string places;
        // Null ends this walk, so it suits an iterator that yields null just at its end.
        for (Ref<Tile> tile = first(); tile; tile = next())
            places += std::to_string(tile->coords.column) + std::to_string(tile->coords.row) + " ";
        return places;
    };
    const Ref<TileMap> map = make<TileMap>();
    TileMapIterator all(*map);
    EXPECT_EQ("00 01 02 10 11 12 ", walk([&] { return all.begin(); }, [&] { return all.next(); }));
    EXPECT_FALSE(all.next());

    // A rectangle may reach beyond the map.
    std::string places;
    // The corners are given as row and column, here rows 1 to 3 and columns 0 to 2. This iterator
    // goes through the columns of a row first, unlike the one above. Places beyond the map come
    // back as null in the middle of the walk, so hasNext() has to decide when it ends.
    for (TileBoundedIterator part({1, 0}, {3, 2}); part.hasNext();) {
        const Ref<Tile> tile = part.next();
        places += tile ? std::to_string(tile->coords.column) + std::to_string(tile->coords.row) + " " : "- ";
    }
    EXPECT_EQ("01 11 - 02 12 - - - - ", places);
}

TEST(Tile, KnowsWaterAndFog) {
    TestVillage village(mapOf(4, 4));
    const Ref<Tile> tile = G::getTile(0, 0);
    EXPECT_TRUE(tile->isLake());
    EXPECT_FALSE(tile->canShowEnemy());
    G::getTile(1, 1)->setUnfogged();  // the only neighbour of the corner that matters
    EXPECT_TRUE(tile->canShowEnemy());
    EXPECT_FALSE(tile->enemyCanBeSpawned());

    tile->isTemp = true;  // the dog digs
    EXPECT_FALSE(tile->isLake());
    tile->setUnfogged();
    EXPECT_TRUE(tile->enemyCanBeSpawned());
    // Being dry and out of the fog is not enough: the tile still collides, and it becomes empty
    // when that is cleared too.
    EXPECT_FALSE(tile->isEmpty());
    tile->collides = false;
    EXPECT_TRUE(tile->isEmpty());
    EXPECT_EQ(0, tile->getEnergyCostOnCollider());
}
