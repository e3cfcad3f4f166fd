#include <gtest/gtest.h>

#include "core/G.h"
#include "tests/support/Allocations.h"
#include "tests/support/TestVillage.h"
#include "world/Camera.h"
#include "world/PathFinder.h"
#include "world/Tile.h"

using namespace fern;

namespace {

template<class Call>
int allocationsOf(Call call) {
    call();  // takes the memory that it keeps
    const int before = allocations;
    call();
    return allocations - before;
}

}  // namespace

TEST(SteadyFrame, ViewsAndWaysTakeNoNewMemory) {
    Value tiles = Value::list();
    for (int i = 0; i < 36 * 36; ++i)
        tiles.push(Value{{"key", Value::list({i % 36, i / 36})}, {"value", {{"occupied", false}}}});
    TestVillage village({.playerState = {{"game_map", tiles}}});
    EXPECT_EQ(0, allocationsOf([] { G::enterFrame.dispatch(); }));
    EXPECT_EQ(0, allocationsOf([] { G::camera->moveCenter(3, 4); }));
    EXPECT_EQ(0, allocationsOf([] { EXPECT_TRUE(PathFinder::findPath(*G::getTile(1, 1), *G::getTile(30, 34))); }));
}
