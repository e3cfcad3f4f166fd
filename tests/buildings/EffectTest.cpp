/*
 * Applies effects by name to crops, growables and the timed one_shot_kill, and checks the
 * resulting states and requests. Ages follow from plant_time and the village clock, so the tests
 * choose both to land between the wheat's limits of 2, 6 and 8 seconds.
 */
#include "buildings/effects/Effect.h"

#include "core/time/TimeManager.h"
#include "tests/buildings/Garden.h"

using namespace fern;

namespace {

using EffectTest = Garden;

TEST_F(EffectTest, CropsAreSpedUpAndHarvestedWithoutARequest) {
    const auto young = put("cropfield", "wheat", {{"plant_time", start}}, 3, 3);
    const auto older = put("cropfield", "wheat", {{"plant_time", start - 3}}, 4, 3);
    // Three seconds more make the young field 3 old, a sprout, and the older one 6, which is grown
    // and so gets harvested.
    Effect::apply("speed_up_crops", 3);
    Effect::apply("harvest_grown_crops", {});
    EXPECT_EQ("sprout", stateOf(young));
    EXPECT_EQ("empty", stateOf(older));
    EXPECT_FALSE(Effect::apply("usePotion", {}));
    EXPECT_EQ("", asked());
}

TEST_F(EffectTest, APotionWorksOnNothingThatWasSownAfterIt) {
    Effect::usePotion("rain");
    const auto field = put("cropfield", "wheat", {{"plant_time", G::timeMgr->getCurrentTime()}});
    village.pass(1.1);
    // Only the second potion came after the sowing. Its 3 seconds bring the field to about 4, a
    // sprout; with the first one counted too it would be about 7 and grown.
    Effect::usePotion("rain");
    for (const char* expected : {"seeds", "sprout"}) {  // the answers come late
        Effect::apply("speed_up_crops", 3);
        EXPECT_EQ(expected, stateOf(field));
    }
}

TEST_F(EffectTest, GrowablesTakeFreeTilesFirstAndThenThoseOfGrass) {
    // Index 0 is left out, so tile 1, 1 is free, the next two hold grass and the others oak. Two
    // billion orders thus find room for 3.
    for (int i = 1; i < 36; ++i) put("growable", i < 3 ? "grass" : "oak", {}, 1 + i / 6, 1 + i % 6);
    const Value orders = readJson(R"([["oak", 2000000000]])");
    Effect::apply("spawn_growables", orders);
    Effect::apply("spawn_growables", orders);  // no room is left

    ASSERT_EQ("spawn_growables ", asked());
    const Value spawned = village.requests()[0]["data"]["growables"];
    EXPECT_EQ(3u, spawned.size());
    EXPECT_EQ(R"({"column":1,"row":1,"id":"oak"})", writeJson(spawned[0]));
    EXPECT_EQ("oak", G::getTile(1, 2)->collider->id);
}

TEST_F(EffectTest, ASecondOneShotKillStartsTheCountdownAgain) {
    int ended = 0;
    G::effectEnded.add(unowned([&] { ++ended; }));
    Effect::apply("one_shot_kill", 0);
    EXPECT_FALSE(G::isEffectActive("one_shot_kill"));

    Effect::apply("one_shot_kill", 2);
    Effect::apply("one_shot_kill", 5);
    // The first countdown of 2 seconds would be over by now, but the second one replaced it.
    village.pass(3.5);
    EXPECT_TRUE(G::isEffectActive("one_shot_kill"));
    village.pass(4);
    EXPECT_FALSE(G::isEffectActive("one_shot_kill"));
    EXPECT_EQ(1, ended);
    EXPECT_EQ("cancel_one_shot_kill cancel_one_shot_kill ", asked());

    Effect::apply("one_shot_kill", 60);
    // The clock jumps without ticks in between, so the end must be found by comparing times, not
    // by counting.
    G::timeMgr->init(G::timeMgr->getCurrentTime() + 60);  // ticks are lost while the device sleeps
    village.pass(1.1);
    EXPECT_EQ(2, ended);
}

}  // namespace
