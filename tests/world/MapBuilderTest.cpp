/*
 * Feeds saved tiles, some of them damaged, to the map builder and checks the tiles, the objects
 * and the registers that result. The helpers write records in the saved form, and the content
 * table gives each decoration a different happiness so that sums can be told apart. Objects enter
 * the registers by being built on a tile and leave them when destroyed; buildings can also be
 * asked for by whether they are completed. Further tests cover the sprite list in the player state
 * and the factory for objects that a player places.
 */
#include "world/map/MapBuilder.h"

#include <gtest/gtest.h>

#include "core/Config.h"
#include "core/G.h"
#include "link/Dispatcher.h"
#include "tests/support/TestVillage.h"
#include "world/map/BuildingsUtil.h"
#include "world/map/Tile.h"
#include "world/ObjectManager.h"
#include "world/placement/BuyPlacement.h"
#include "world/sprites/SpriteManager.h"
#include "world/WorldObjectFactory.h"

using namespace fern;

namespace {

// The path differs from the other decorations by its sequential_type, which makes it an object of
// another class with its own register.
const Value content{
    {"c_decorations", Value::list({{{"id", "bench"}, {"symbol_id", "bench"}, {"happiness_reward", 4}},
                                   {{"id", "lamp"}, {"symbol_id", "lamp"}, {"happiness_reward", 5}},
                                   {{"id", "path"}, {"symbol_id", "path"}, {"sequential_type", "path"}}})},
    {"c_buildings", Value::list({{{"id", "mill"}, {"symbol_id", "mill"}, {"building_type", "c_crafting_building"}}})},
};

Value saved(const char* type, const char* id) { return {{"type", type}, {"id", id}, {"state", Value::object()}}; }

// The key holds the column first and then the row, the same order that getTile takes.
Value tileAt(int column, int row, const Value& value) {
    return {{"key", Value::list({column, row})}, {"value", value}};
}

}  // namespace

TEST(MapBuilder, BuildsWhatWasSaved) {
    TestVillage village({.content = content});
    // Whether a tile collides follows from its occupied flag and not from its objects: water
    // blocks without an object, and a bench without the flag does not block. An unknown type is
    // skipped, but its tile is opened all the same.
    const struct {
        const char* what;
        Value value;
        int happiness;
        bool collides, hasObject;
    } cases[] = {
        {"water", {{"occupied", true}, {"objects", Value::list()}}, 0, true, false},
        {"a bench", {{"occupied", true}, {"objects", Value::list({saved("decoration", "bench")})}}, 4, true, true},
        {"not said to be occupied", {{"objects", Value::list({saved("decoration", "bench")})}}, 4, false, true},
        {"two decorations",
         {{"objects", Value::list({saved("decoration", "bench"), saved("decoration", "lamp")})}},
         5,
         false,
         true},
        {"an unknown type", {{"objects", Value::list({saved("castle", "bench")})}}, 0, false, false},
    };
    int column = 0;
    for (const auto& c : cases) {
        // Each case gets a column of its own in row 1, so no case meets the remains of the one
        // before.
        EXPECT_EQ(c.happiness, G::mapBuilder->initTile(tileAt(++column, 1, c.value))) << c.what;
        const Ref<Tile> tile = G::getTile(column, 1);
        EXPECT_FALSE(tile->isFogged()) << c.what;
        EXPECT_EQ(c.collides, tile->collides) << c.what;
        EXPECT_EQ(c.hasObject, bool(tile->collider)) << c.what;
    }
}

TEST(MapBuilder, LivesWithDamagedMaps) {
    const Value bench{{"objects", Value::list({saved("decoration", "bench")})}};
    // Two places outside the map, an empty entry and a text where a tile's value belongs. The
    // sound entry comes last, so it is built only if none of the others stops the loading.
    const Value map =
        Value::list({tileAt(-1, 0, bench), tileAt(0, 99, bench), Value(), tileAt(3, 3, "x"), tileAt(4, 4, bench)});
    TestVillage village({.content = content, .playerState = {{"game_map", map}}});
    EXPECT_EQ(1u, G::objectMgr->getObjectTypeList("Decoration")->size());
    EXPECT_TRUE(G::getTile(4, 4)->collider);
    // The value was unusable, but the key was good, so the tile is still opened.
    EXPECT_FALSE(G::getTile(3, 3)->isFogged());
}

TEST(MapBuilder, KeepsTheStartVillageByTile) {
    // The second row lies in column 40 of a map only 3 wide. It must be dropped, not written to a
    // slot calculated from it.
    const Value rows = Value::list({tileAt(1, 2, {{"objects", Value::list({saved("decoration", "bench")})}}),
                                    tileAt(40, 2, {{"objects", Value::list({saved("decoration", "lamp")})}})});
    TestVillage village({.content = {{"parameters", Value::list({{{"id", "start_village"}, {"value", rows}}})}},
                         .playerState = {{"map_size", Value::list({3, 4})}}});
    // Kept as a reference, so that the rebuild further down can be seen through it.
    const std::vector<Value>& slots = G::mapBuilder->startVillage();
    // One slot for each tile, 3 * 4 = 12, ordered row by row: column 1 of row 2 is at 2 * 3 + 1 =
    // 7. Slots without an object stay empty.
    ASSERT_EQ(12u, slots.size());
    EXPECT_EQ("bench", slots[2 * 3 + 1]["id"].text());
    EXPECT_EQ(2, slots[2 * 3 + 1]["row"].toInt());
    EXPECT_FALSE(slots[0].has("id"));
    EXPECT_FALSE(rows[0]["value"]["objects"][0].has("row"));  // content stays as it is

    G::cfg->COLUMN_CNT = 5;  // another map has come
    // The place of a slot depends on the width, so the data must be built again after a change.
    // The bench moves from 7 to 2 * 5 + 1 = 11.
    G::mapBuilder->initStartVillageData();
    EXPECT_EQ("bench", slots.at(2 * 5 + 1)["id"].text());
}

TEST(Registers, KnowWhatStandsOnTheMap) {
    TestVillage village({.content = content});
    const Value objects = Value::list({saved("decoration", "bench")});
    G::mapBuilder->addObjectsAtTile(*G::getTile(1, 1), objects);
    G::mapBuilder->addObjectsAtTile(*G::getTile(2, 1), Value::list({saved("decoration", "path")}));
    EXPECT_EQ(1u, G::objectMgr->getObjectTypeList("Decoration")->size());  // a path has a list of its own
    EXPECT_EQ(1u, G::objectMgr->getObjectTypeList("SequentialDecoration")->size());
    // A class of which nothing was ever built has no list at all, so callers must expect null as
    // well as an empty list.
    EXPECT_FALSE(G::objectMgr->getObjectTypeList("Mound"));
    EXPECT_EQ(1u, G::objectMgr->getObjectTypeListById("Decoration", "bench").size());

    // Only buildings count as completed.
    G::mapBuilder->addObjectsAtTile(*G::getTile(5, 5), Value::list({saved("building", "mill")}));
    // This second mill is still unfinished, so it counts as a building but not as a completed one.
    G::mapBuilder->addObjectsAtTile(
        *G::getTile(7, 7),
        Value::list({Value{{"type", "building"}, {"id", "mill"}, {"state", {{"state_id", "not_builded"}}}}}));
    EXPECT_FALSE(G::bldgsUtil->hasThisWorldObject("bench"));
    // The second argument, when false, drops the demand for completion, and then decorations are
    // found too.
    EXPECT_TRUE(G::bldgsUtil->hasThisWorldObject("bench", false));
    EXPECT_EQ(2, G::bldgsUtil->getBuildingCount("mill"));
    EXPECT_EQ(1, G::bldgsUtil->getCompletedBuildingCount("mill"));
    // With the finished mill gone, the plain question finds nothing, while the unfinished mill at
    // 7, 7 still answers the wider one.
    G::getTile(5, 5)->collider->destroy();
    EXPECT_FALSE(G::bldgsUtil->getBuilding("mill"));
    EXPECT_TRUE(G::bldgsUtil->getBuilding("mill", false));
}

TEST(Registers, CountEmptyFieldsOnce) {
    TestVillage village({.content = content});
    G::mapBuilder->addObjectsAtTile(*G::getTile(1, 1), Value::list({saved("decoration", "bench")}));
    const Ref<WorldObject> field = G::getTile(1, 1)->collider;
    // The register remembers which field is empty and does not just add the differences. Telling
    // it twice leaves 1, and a removal at 0 stays at 0. A bench serves as the field here, for only
    // its identity matters.
    for (const auto& [difference, count] : {std::pair{-1, 0u}, {1, 1u}, {1, 1u}, {-1, 0u}, {-1, 0u}, {1, 1u}}) {
        G::emptyFieldAmountChange.dispatch(difference, field);
        EXPECT_EQ(count, G::objectMgr->emptyFieldsNumber());
    }
}

TEST(Registers, ForgetSpritesThatAreGone) {
    const Value sprite{{"uid", 7}, {"id", "cat"}, {"placement_behaviour", {{"coord", Value::list({10, 20})}}}};
    TestVillage village({.content = {{"c_sprite", Value::list({{{"id", "cat"}, {"symbol_id", "cat"}}})}},
                         .playerState = {{"sprites", Value::list({sprite})}}});
    // An unknown uid must leave the list as it is.
    G::spriteMgr->remove(8);
    EXPECT_EQ(1u, G::playerState["sprites"].size());
    G::spriteMgr->remove(7);
    EXPECT_EQ(0u, G::playerState["sprites"].size());

    // The same sprite is announced twice, and its uid keeps it from being listed a second time.
    for (int i = 0; i < 2; ++i) G::dispatcher->dispatchEvent("sprite_info", sprite);
    EXPECT_EQ(1u, G::playerState["sprites"].size());
}

TEST(WorldObjectFactory, MakesWhatPlayersCanPlace) {
    TestVillage village({.content = content});
    EXPECT_EQ("lamp",
              WorldObjectFactory::create("lamp", "decoration", make<BuyPlacement>(BuyPlacementTypes::DECORATION))->id);
    // A type that cannot be placed is answered with an exception, not with a null object.
    EXPECT_THROW(WorldObjectFactory::create("lamp", "mound", nullptr), Error);
}
