/*
 * Tears a small village down and builds it again from the player state, checking that nothing is
 * left behind and nothing is missing afterwards. The village comes from smallVillage, which
 * supplies both the content tables and the saved map, so expected counts and places can be read
 * off there. Destroying comes before initGame in each rebuild. Tiles outlive the objects on them
 * as long as the map keeps its size; a new size needs new matrices and a new path grid first.
 */
#include "world/GameManager.h"

#include <gtest/gtest.h>

#include "characters/heroes/Hero.h"
#include "core/Config.h"
#include "core/G.h"
#include "economy/Player.h"
#include "media/Layers.h"
#include "tests/support/TestVillage.h"
#include "world/camera/Camera.h"
#include "world/map/TransformationUtil.h"
#include "world/ObjectManager.h"
#include "world/path/PathFinder.h"

using namespace fern;

namespace {

TestVillage::Given smallVillage() {
    const Value bench{{"type", "decoration"}, {"id", "bench"}};
    // Both the field and the benches need their entries in the content tables below, as the map
    // names them by id.
    const Value field{{"type", "cropfield"}, {"id", "wheat"}, {"state", {{"plant_time", 0}}}};
    const Value map = Value::list(
        {{{"key", Value::list({3, 3})}, {"value", {{"occupied", true}, {"objects", Value::list({bench, bench})}}}},
         {{"key", Value::list({4, 3})}, {"value", {{"occupied", true}, {"objects", Value::list({field})}}}},
         {{"key", Value::list({5, 3})}, {"value", {{"occupied", false}, {"objects", Value::list()}}}}});
    return {.content = {{"c_decorations", Value::list({{{"id", "bench"}, {"symbol_id", "bench"}}})},
                        {"c_crops", Value::list({{{"id", "wheat"}}})},
                        {"c_parameters", Value::list({{{"id", "player_start_position"}, {"value", Value::list({5, 3})}},
                                                      {{"id", "inactive_sprites"},
                                                       {"value", Value::list({Value::list({"bench", 1, 1})})}}})}},
            .playerState = {{"game_map", map}}};
}

// Objects are spread over two layers, so both must be counted to notice one that was left behind
// or built twice.
int thingsOnTheMap() { return G::layers->object->numChildren() + G::layers->paths->numChildren(); }

}  // namespace

TEST(GameManager, RebuildsTheSameVillage) {
    TestVillage village(smallVillage());
    const int things = thingsOnTheMap();
    EXPECT_EQ(6, things);  // two benches, soil and wheat, a sprite and the hero
    const Ref<Tile> tile = G::getTile(3, 3);
    // Held weakly, because a strong reference here would itself keep the bench alive and spoil the
    // check after destroying.
    const WeakRef<WorldObject> bench = tile->collider;

    for (const bool isReloading : {true, false}) {
        int farewells = 0;
        // Registered anew in each round, since addOnce is used up by the first farewell.
        G::gameMgr->villageDestroyed.addOnce(unowned([&] { ++farewells; }));
        G::gameMgr->destroyVillage(isReloading);
        EXPECT_EQ(1, farewells);
        EXPECT_EQ(0, thingsOnTheMap());
        EXPECT_FALSE(bench.alive());
        EXPECT_TRUE(G::objectMgr->getObjectTypeList("Decoration")->empty());  // also what shared its tile
        // An emptied tile goes back to fog and blocks the way until the map opens it again.
        EXPECT_TRUE(tile->isFogged());
        EXPECT_TRUE(tile->collides);

        G::gameMgr->initGame(G::playerState["game_map"], G::playerState["bought_expansions"]);
        EXPECT_EQ(things, thingsOnTheMap());
        // The rebuilt village uses the same tile object, so references to tiles taken earlier
        // remain valid.
        EXPECT_EQ(tile, G::getTile(3, 3));
    }
}

TEST(GameManager, BeginsWhereTheHeroStands) {
    TestVillage village(smallVillage());
    // The parameter holds column 5, row 3, like the keys of the map, whereas TileCoords takes the
    // row first. Hence {3, 5} here.
    const Point start = TransformationUtil::tileCoordsToWorld({3, 5});
    EXPECT_EQ(int(start.x), G::player->hero->node->x());
    EXPECT_EQ(start, G::camera->getCenterPosition());
}

TEST(GameManager, AnotherMapSizeGetsItsOwnTiles) {
    TestVillage village(smallVillage());
    // The order matters. The old village goes first, then come the new counts, then the matrices
    // and the path grid, and the tiles last.
    G::gameMgr->destroyVillage(true);
    G::cfg->COLUMN_CNT = 40;
    G::cfg->ROW_CNT = 10;
    TransformationUtil::setTransformationMatrices();
    PathFinder::createGrid();
    G::gameMgr->initGame(G::playerState["game_map"], {});
    // With 40 columns and 10 rows the last tile is 39, 9, and row 10 is already outside.
    EXPECT_TRUE(G::getTile(39, 9));
    EXPECT_FALSE(G::getTile(3, 10));
    EXPECT_TRUE(G::getTile(3, 3)->collider);
    // The centre must come from the new matrices, not from those of the former size.
    EXPECT_EQ(TransformationUtil::tileCoordsToWorld({3, 3}), G::getTile(3, 3)->transformedCenter);
}
