/*
 * Checks that work repeated in each frame allocates no memory once it has warmed up, first for
 * path finding alone and then for the running game. Both tests read the global allocation counter
 * before and after the measured part and expect no difference. The second also counts comparisons
 * of texts within a frame.
 */
#include <gtest/gtest.h>

#include "core/G.h"
#include "platform/base/Chance.h"
#include "platform/run/Clock.h"
#include "sandbox/driver/Playground.h"
#include "startup/Main.h"
#include "startup/MobileLoader.h"
#include "tests/support/Allocations.h"
#include "tests/support/ComparedTexts.h"
#include "tests/support/TestVillage.h"
#include "world/camera/Camera.h"
#include "world/map/Tile.h"
#include "world/path/PathFinder.h"

using namespace fern;

TEST(SteadyFrame, PathsTakeNoNewMemory) {
    Value tiles = Value::list();
    // Counts through the columns of a row before the next row: 37 becomes column 1, row 1.
    for (int i = 0; i < 36 * 36; ++i)
        tiles.push(Value{{"key", Value::list({i % 36, i / 36})}, {"value", {{"occupied", false}}}});
    TestVillage village({.playerState = {{"game_map", tiles}}});
    const auto findPath = [] { return PathFinder::findPath(*G::getTile(1, 1), *G::getTile(30, 34)); };
    findPath();  // takes the memory that it keeps
    const int before = allocations;
    EXPECT_TRUE(findPath());
    EXPECT_EQ(0, allocations - before);
}

// The real game from the packed files: everything in the village plays, and the map moves.
TEST(SteadyFrame, TheWholeGameTakesNoNewMemoryAndLooksNothingUpByText) {
    platform::Clock::drive();
    Chance::seed(1);
    const std::filesystem::path folder = std::filesystem::path(testing::TempDir()) / "steady-frame";
    std::filesystem::remove_all(folder);
    sandbox::Playground playground({.offscreen = true, .folder = folder});
    playground.openGame();
    ASSERT_TRUE(playground.playUntil([] { return Main::gameStarted && !MobileLoader::isShown(); }, 60));
    playground.play(3);

    int texts = 0;  // from the first listener of the frame to the last
    // The counter is subtracted at the start of a frame and added at its end, so the sum holds
    // just what happened in between: 100 at the start and 104 at the end add 4. Both listeners are
    // added before the allocations are read, so their own memory does not count.
    G::enterFrame.add(unowned([&] { texts -= comparedTexts; }), 1);
    G::enterFrame.add(unowned([&] { texts += comparedTexts; }), -1);
    const int before = allocations;
    for (int frame = 0; frame < 60; ++frame) {
        // Steps of -4 and 5 take turns, so the map moves both ways and drifts by 30 in 60 frames.
        G::camera->moveCenter(frame % 2 ? 5 : -4, 1);
        playground.application().step();
    }
    EXPECT_EQ(0, allocations - before);
    EXPECT_EQ(0, texts);
}
