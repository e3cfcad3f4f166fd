/*
 * Each test builds a fresh village from the shared content table, places a building or decoration
 * in it, then reads the results back from the tile grid, the scene layers and the managers reached
 * through G. The village comes first because the objects are looked up by id in its content.
 * Together the tests follow a world object from taking its tiles, through being positioned and
 * approached, to releasing everything on destruction, with a colour effect tested separately.
 */
#include "world/WorldObject.h"

#include <gtest/gtest.h>

#include "buildings/Building.h"
#include "buildings/decorations/Decoration.h"
#include "core/G.h"
#include "lumencore/clips/Clip.h"
#include "media/Layers.h"
#include "tests/support/TestVillage.h"
#include "world/effects/TweenUtil.h"
#include "world/map/BuildingsUtil.h"
#include "world/map/TransformationUtil.h"
#include "world/ObjectManager.h"
#include "world/path/PathFinder.h"

using namespace fern;

namespace {

// Each inner list of the mask is a column, so the mill is 3 wide and 2 high. Its 2 lies at column
// 1, row 1 and falls on the tile the mill is placed at: at 10,10 it covers columns 9 to 11 and
// rows 9 to 10.
const Value content{
    {"c_buildings", Value::list({{{"id", "mill"}, {"symbol_id", "mill"}, {"building_type", "c_crafting_building"}}})},
    {"c_object_mask",
     Value::list({{{"object_id", "mill"},
                   {"mask", Value::list({Value::list({1, 1}), Value::list({1, 2}), Value::list({1, 1})})}}})},
    {"c_decorations", Value::list({{{"id", "bench"}, {"symbol_id", "bench"}},
                                   {{"id", "grass"}, {"symbol_id", "grass"}, {"walkable", true}}})},
};

}  // namespace

TEST(WorldObject, CoversItsFootprint) {
    TestVillage village({.content = content});
    const Ref<WorldObject> mill = Building::createFromSaved(10, 10, {{"id", "mill"}});
    // The first covered tile is 9,9 and a tile is 105 units wide, so 9 * 105 = 945, 3 * 105 = 315
    // and 2 * 105 = 210.
    EXPECT_EQ((Rectangle{945, 945, 315, 210}), mill->getBaseTileRect());

    int covered = 0;
    for (const auto& column : G::tiles)
        for (const Ref<Tile>& tile : column) covered += tile->collider == mill;
    EXPECT_EQ(6, covered);
    EXPECT_EQ(mill, G::getTile(9, 9)->collider);
    EXPECT_EQ(mill, G::getTile(11, 10)->collider);

    // This opens columns 14 to 17 and rows 9 to 11. A mill at 16,10 needs columns 15 to 17 and
    // fits; at 17,10 it also needs column 18, which still collides.
    for (int column = 14; column < 18; ++column)
        for (int row = 9; row < 12; ++row) G::getTile(column, row)->collides = false;
    const struct {
        int column, row;
        bool collides;
    } cases[] = {{10, 10, false},                                                    // only with itself
                 {15, 10, false}, {15, 11, false}, {16, 10, false}, {17, 10, true},  // water at its side
                 {11, 10, true},  // partly on itself, partly on water
                 {0, 0, true}};   // over the edge
    for (const auto& [column, row, collides] : cases)
        EXPECT_EQ(collides, mill->isColliding(*G::getTile(column, row))) << column << "," << row;

    mill->destroy();
    EXPECT_FALSE(G::getTile(9, 9)->collides);
    EXPECT_FALSE(G::getTile(11, 10)->collider);
}

TEST(WorldObject, StandsOnItsTile) {
    TestVillage village({.content = content});
    const Ref<WorldObject> bench = Decoration::createFromSaved(5, 2, {{"id", "bench"}});
    village.pass(0.2);  // its clip loads
    // The row goes first here, unlike in getTile(5, 2).
    const Point centre = TransformationUtil::tileCoordsToWorld({2, 5});
    EXPECT_NEAR(centre.y - 1, bench->node->y(), 0.5);
    EXPECT_EQ(G::layers->object.get(), bench->node->parent());
    EXPECT_EQ(bench->node->y() - 100, bench->getGuiY());  // above its clip
    EXPECT_EQ(G::getTile(5, 2), bench->getTile());

    int moves = 0;
    bench->addPositionUpdatedListener(unowned([&] { ++moves; }));
    bench->updatePosition(2.5, -2.5);
    // Halves round upwards, not away from zero: 2.5 becomes 3 and -2.5 becomes -2. Moving both
    // axes notifies the listener once.
    EXPECT_EQ(3, bench->node->x());
    EXPECT_EQ(-2, bench->node->y());
    EXPECT_EQ(1, moves);
}

TEST(WorldObject, NamesWhereHeroesStop) {
    TestVillage village({.content = content});
    const PathfinderNode& place = *PathFinder::mapCoordsToNode({5, 5});
    // The bench offers the 8 tiles around it; walkable grass adds its own tile, making 9.
    for (const auto& [id, nodes] : {std::pair{"bench", 8u}, {"grass", 9u}}) {
        PathNodes ends;
        Decoration::createFromSaved(5, 5, {{"id", id}})->getEndNodes(place, ends);
        EXPECT_EQ(nodes, ends.size()) << id;
    }
    // At the map's corner some of them lie off the grid.
    PathNodes ends;
    Building::createFromSaved(0, 0, {{"id", "mill"}})->getEndNodes(place, ends);
    for (const PathfinderNode* node : ends) EXPECT_TRUE(node);
}

TEST(WorldObject, LeavesEverythingWhenItIsDestroyed) {
    TestVillage village({.content = content});
    Ref<WorldObject> bench = Decoration::createFromSaved(5, 2, {{"id", "bench"}});
    EXPECT_TRUE(G::bldgsUtil->hasThisWorldObject("bench", false));
    int farewells = 0;
    // Destroying the bench again from its own signal must not send the signal a second time.
    bench->getDestroyedSignal().add(unowned([&] {
        ++farewells;
        bench->destroy();
    }));
    bench->destroy();
    EXPECT_EQ(1, farewells);
    EXPECT_TRUE(bench->destroyed());
    EXPECT_TRUE(G::objectMgr->getObjectTypeList("Decoration")->empty());
    EXPECT_FALSE(G::bldgsUtil->hasThisWorldObject("bench", false));
    EXPECT_EQ(0, G::layers->object->numChildren() - 1);  // the hero

    const WeakRef<WorldObject> trace = bench;
    // This drops the test's own reference, so the object dies only if no list, layer or listener
    // still holds one.
    bench = nullptr;
    EXPECT_FALSE(trace.alive());
}

TEST(WorldObject, PulsesInAColourUntilThatIsStopped) {
    TestVillage village({.content = content});
    const auto bench = make<Decoration>(Value{{"id", "bench"}, {"symbol_id", "bench"}});
    const auto isTinted = [&] { return bool(refCast<lumencore::MaterialTexAddConst>(bench->getClip()->material)); };
    TweenUtil::fadeIn(*bench, {0.3, 0.3, 0});
    village.pass(2.5);
    // Removing the material by hand shows that the running effect puts it back on the next frame.
    bench->getClip()->material = nullptr;
    village.frame();
    EXPECT_TRUE(isTinted());
    TweenUtil::stopEffect(*bench);
    village.pass(2);
    EXPECT_FALSE(isTinted());
}
