/*
 * Checks how fields, fruit trees and wild growables move from a saved form through their states as
 * time passes and work is done. A test puts an object on the map with chosen saved data, moves the
 * clock or works on it, then reads its state or compares the requests listed by asked(). Saved
 * times are mostly offsets from the fixture's start, so an age is start minus the saved time.
 */
#include <limits>

#include "buildings/plants/Growable.h"
#include "hud/indicators/WorldHudIndicator3d.h"
#include "tests/buildings/Garden.h"
#include "world/ObjectManager.h"
#include "world/tasks/WorldObjectActionComponent.h"

using namespace fern;

namespace {

using PlantTest = Garden;

// For a start of 0 or more, a plain start - earliest overflows a signed 64-bit integer, so these
// extremes probe the age arithmetic.
constexpr std::int64_t earliest = std::numeric_limits<std::int64_t>::min();
constexpr std::int64_t latest = std::numeric_limits<std::int64_t>::max();

TEST_F(PlantTest, ASavedCropCatchesUpAndNeverWithers) {
    const struct {
        // At age 1 the crop is seeds and at age 3 a sprout; 3.5 seconds later the ages are 4.5 and
        // 6.5, which give sprout and grown. A crop sown at -1 or in the far future is still seeds
        // after the wait.
        std::int64_t sown;
        std::string now, later;
    } cases[] = {{start - 1, "seeds", "sprout"}, {start - 3, "sprout", "grown"}, {start - 500, "grown", "grown"},
                 {-1, "seeds", "seeds"},         {earliest, "grown", "grown"},   {latest, "seeds", "seeds"}};
    for (const auto& crop : cases) {
        // The wait below moves the shared clock, so without this reset later crops would load 3.5
        // seconds older than their case says.
        G::timeMgr->init(start);
        const auto field = put("cropfield", "wheat", {{"plant_time", crop.sown}});
        EXPECT_EQ(crop.now, stateOf(field)) << crop.sown;
        village.pass(3.5);
        EXPECT_EQ(crop.later, stateOf(field)) << crop.sown;
        field->destroy();
    }
}

TEST_F(PlantTest, AFieldIsSownAndHarvestedAgainAndAgain) {
    const auto field = put("cropfield", "empty", {{"plant_time", -1}});
    for (int round = 0; round < 2; ++round) {
        G::stateMgr->activatePlantMode("wheat", false);
        EXPECT_EQ(-10, village.gainOf("gold", [&] { field->onClick(); }));
        EXPECT_TRUE(G::stateMgr->isInNormalMode()) << "no bare field is left";
        work(field);  // too early
        village.pass(7);
        EXPECT_EQ(-1, village.gainOf("energy", [&] { work(field); }));
        EXPECT_EQ("empty", field->id);
    }
    G::stateMgr->activatePlantMode("wheat", false);
    field->onClick();  // with too little gold
    EXPECT_EQ("empty", field->data["id"].text());
    EXPECT_TRUE(G::stateMgr->isInNormalMode());

    G::stateMgr->activatePlantMode("wheat", true);
    EXPECT_EQ(0, village.gainOf("gold", [&] { field->onClick(); }));
    EXPECT_EQ("plant_crop harvest_crop plant_crop harvest_crop place_from_stash ", asked());
}

TEST_F(PlantTest, AVisitorFertilisesOnceInEachStage) {
    G::stateMgr->changeState(GameState::FRIEND_VISIT_MODE);
    const auto field = put("cropfield", "wheat", {{"plant_time", -1}});
    for (const char* stage : {"seeds", "sprout"}) {
        field->dfa->changeState(stage);
        field->dfa->advance(DFA::FREEZE);
        EXPECT_EQ("tooltip_fertilize", field->hudIndicator->getName());
        // The second work call in a stage must send nothing, so two stages give two requests and
        // not four.
        work(field);
        work(field);
        EXPECT_FALSE(field->hudIndicator->visible());
    }
    EXPECT_EQ("fertilize_crop fertilize_crop ", asked());
}

TEST_F(PlantTest, ASavedTreeFindsItsState) {
    const struct {
        const char *id, *saved;
        int level, age;
        // An apple at levels 0 to 2 still needs water, and help at level 2 takes it on to
        // fruits_growing. The wait after a watering is over at age 10 but not at age 5, and help
        // during it changes nothing. A saved grown outweighs level 0, while the lemon bears from
        // level 0 on.
        std::string state, afterWork;
    } cases[] = {{"apple", "", 0, 11, "seedling", "small_watered"},
                 {"apple", "", 1, 5, "small_watered", "small_watered"},
                 {"apple", "", 1, 10, "small_thirsty", "small_watered"},
                 {"apple", "", 2, 11, "small_thirsty", "fruits_growing"},
                 {"apple", "", 3, 101, "ready_to_crop", "fruits_growing"},
                 {"apple", "grown", 0, 50, "fruits_growing", "fruits_growing"},
                 {"lemon", "", 0, 5, "fruits_growing", "fruits_growing"},
                 {"lemon", "", 0, 101, "ready_to_crop", "fruits_growing"}};
    for (const auto& c : cases) {
        const auto tree =
            put("fruit_tree", c.id, {{"state", c.saved}, {"level", c.level}, {"last_action_time", start - c.age}});
        EXPECT_EQ(c.state, stateOf(tree)) << c.id << c.level << " " << c.age;
        tree->friendHelpEffect();
        EXPECT_EQ(c.afterWork, stateOf(tree)) << c.id << c.level << " " << c.age;
        tree->destroy();
    }
}

TEST_F(PlantTest, ATreeIsWateredUntilItBears) {
    for (const char* id : {"apple", "fig"}) {  // the second has no time to wait for
        const auto tree = put("fruit_tree", id, {{"level", 0}, {"last_action_time", 0}});
        for (int watering = 0; watering < 3; ++watering) {
            EXPECT_FALSE(tree->isStashable());
            EXPECT_EQ(-1, village.gainOf("gold", [&] { work(tree); }));
            tree->advanceTime();
        }
        EXPECT_EQ(0, village.gainOf("gold", [&] { work(tree); }));
        EXPECT_TRUE(tree->isStashable());
        tree->destroy();
    }
    const std::string each = "water_tree water_tree water_tree harvest_tree ";
    EXPECT_EQ(each + each, asked());
}

TEST_F(PlantTest, AGrowableIsClearedStepByStep) {
    const auto oak = put("growable", "oak", {{"chopped", -1}});
    work(oak);
    for (int tap = 0; tap < 2; ++tap) oak->onClick();
    EXPECT_FALSE(oak->getObjectWalkability());
    village.finishWork();
    EXPECT_TRUE(oak->getObjectWalkability());
    // The oak takes three clearing steps and two are done, so one of these three taps leads to a
    // request and the other two come to nothing.
    for (int tap = 0; tap < 3; ++tap) oak->onClick();
    village.finishWork();
    EXPECT_EQ("water_growable clean_territory clean_territory clean_territory ", asked());
    EXPECT_TRUE(G::getTile(3, 3)->isEmpty());
}

TEST_F(PlantTest, ATapLeavesAWildPlantItsOwnSize) {
    const auto oak = put("growable", "oak", {{"chopped", 0}});
    const double size = oak->node->scaleX();
    // Without this check, an animation that wrongly ends at scale 1 could pass unnoticed.
    EXPECT_NE(1, size);
    oak->playTapAnimation();
    village.pass(1);
    EXPECT_DOUBLE_EQ(size, oak->node->scaleX());
}

TEST_F(PlantTest, OneOfAVisitorsStepsCountsAsClearing) {
    G::stateMgr->changeState(GameState::FRIEND_VISIT_MODE);
    const auto oak = put("growable", "oak", {{"chopped", -1}});
    for (int step = 0; step < 3; ++step) work(oak);
    EXPECT_EQ("clean_territory_step clean_territory clean_territory_step ", asked());
}

TEST_F(PlantTest, AGrowableHasAStepLeftWhateverWasSaved) {
    // A saved count far beyond the oak's three steps still leaves one to do, and adding to this
    // largest value must not overflow.
    const auto oak = put("growable", "oak", {{"chopped", latest}});
    work(oak);
    EXPECT_TRUE(oak->destroyed());
    EXPECT_NO_THROW(Growable::getPreviewNode({{"id", "oak"}, {"state", {{"chopped", latest}}}}, 0));
}

}  // namespace
