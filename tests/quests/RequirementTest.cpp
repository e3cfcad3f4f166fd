/*
 * Checks how quest requirements count what the game reports. A test builds a set from content rows
 * with ask, sends reports through the dispatcher or changes the player, the clock or the game
 * state, and reads progress text and completions. Some requirements add up reports, while others
 * look at what the player holds, what stands in the village or what the clock says, and for these
 * a repeated report must not count twice.
 */
#include <gtest/gtest.h>

#include "core/G.h"
#include "core/time/TimeManager.h"
#include "economy/locks/CompletitionComponent.h"
#include "economy/Player.h"
#include "link/ClientToServer.h"
#include "platform/io/Formats.h"
#include "quests/QuestManager.h"
#include "quests/requirements/QuestRequirementDispatcher.h"
#include "quests/tutorial/Tutorial.h"
#include "social/VisitManager.h"
#include "tests/support/TestVillage.h"
#include "world/GameState.h"

using namespace fern;

namespace {

Value row(const char* type, const char* object, int amount, const char* parameter = "specific") {
    return {{"type", type}, {"object", object}, {"amount", amount}, {"parameter", parameter}};
}

struct Requirements : testing::Test {
    // With restore the set belongs to a quest already under way, and its progress comes later
    // through actualiseProgress. The callback captures the fixture, which outlives the sets the
    // tests hold as locals. Completions add up over all sets of a test.
    Ref<CompletitionComponent> ask(std::vector<Value> rows, bool restore = false) {
        const auto set = make<CompletitionComponent>(Value::list(std::move(rows)), restore);
        set->completed.add(unowned([this] { ++completions; }));
        return set;
    }
    static void report(const char* type, const char* object, int amount = 1) {
        G::questReqDispatcher->update(type, object, amount);
    }

    TestVillage village{{.content = readJson(R"({
        "c_group": [{"name": "weeds", "members": ["grass", "nettle"]}],
        "c_resources": [{"id": "wood", "type": "basic"}, {"id": "energy", "type": "basic"}],
        "c_buildings": [{"id": "hut", "symbol_id": "hut", "building_type": "c_crafting_building"}],
        "c_object_mask": [{"object_id": "hut", "mask": [[2]]}]})"),
                         .playerState = readJson(R"({"game_map": [
        {"key": [3, 3], "value": {"objects": [{"type": "building", "id": "hut", "state": {"state_id": "idle"}}]}}]})")}};
    int completions = 0;
};

}  // namespace

// Until the quests are ready, reports are queued together with the side they were made on: a is
// later heard at home and b only by the friend listener. A live report during a visit, like c,
// reaches the friend listener first and then the home one.
TEST_F(Requirements, ReportsWaitForTheQuestsAndKeepTheirSide) {
    std::string heard;
    const auto listen = [&](const char* side, bool inFriendMode) {
        G::questReqDispatcher->registerFunctionOnDispatch(
            "harvest_crop", unowned([&heard, side](const std::string& id) { heard += side + id + " "; }), inFriendMode);
    };
    listen("home:", false);
    listen("friend:", true);

    G::questMgr->inited = false;
    report("harvest_crop", "a");
    G::stateMgr->changeState(GameState::FRIEND_VISIT_MODE);
    report("harvest_crop", "b");
    EXPECT_EQ("", heard);

    G::questMgr->init();
    report("harvest_crop", "c");
    G::c2s->gameWillReload.dispatch();
    // The reload drops the listeners. The flag is set so that d is not just waiting in the queue
    // when nobody hears it.
    G::questMgr->inited = true;
    report("harvest_crop", "d");
    EXPECT_EQ("home:a friend:b friend:c home:c ", heard);
}

TEST_F(Requirements, CountOnlyWhatConcernsThem) {
    // Progress stops at the amount, so three crops show 2/2. A report from home does nothing for
    // any_friend, and oak is no member of weeds. Losing 30 gold does not lower the 50 gained,
    // whereas spending arrives as negative amounts: 4 + 3 + 3 energy make 10. A repeated
    // name_village must not complete the set a second time.
    const struct {
        Value row;
        std::vector<std::pair<const char*, int>> reports;
        const char* shown;
        bool isDone;
    } cases[] = {
        {row("harvest_crop", "wheat", 5), {{"wheat", 1}, {"corn", 1}}, "1/5", false},
        {row("harvest_crop", "INACTIVE", 2, "any"), {{"wheat", 1}, {"corn", 1}, {"corn", 1}}, "2/2", true},
        {row("harvest_crop", "INACTIVE", 2, "any_friend"), {{"wheat", 1}}, "0/2", false},
        {row("clean_territory", "weeds", 3, "group"), {{"grass", 1}, {"oak", 1}, {"nettle", 1}}, "2/3", false},
        {row("get_resource", "gold", 100), {{"gold", 50}, {"gold", -30}}, "50/100", false},
        {row("spend_resource", "energy", 10), {{"energy", -4}, {"energy", -3}, {"energy", -3}}, "10/10", true},
        {row("do_action", "name_village", 1), {{"name_village", 1}, {"name_village", 1}}, "1/1", true},
    };
    for (const auto& test : cases) {
        SCOPED_TRACE(writeJson(test.row));
        completions = 0;
        const auto set = ask({test.row});
        const auto requirement = set->completitionRequirements()[0];
        for (const auto& [object, amount] : test.reports) report(requirement->type.c_str(), object, amount);
        EXPECT_EQ(test.shown, requirement->getProgressText());
        EXPECT_EQ(test.isDone, requirement->showTick());
        EXPECT_EQ(int(test.isDone), completions);
    }
}

// Spending 12 of 10 twice and then skipping still settles just one of the two requirements. The
// baker does not count for the smith, so one stays open until his own work is reported.
TEST_F(Requirements, EachCountsOnceForItsSet) {
    const auto set = ask({row("spend_resource", "energy", 10), row("send_hero_to_work", "smith", 1)});
    report("spend_resource", "energy", -12);
    report("spend_resource", "energy", -12);
    set->completitionRequirements()[0]->skipRequirement();
    G::questReqDispatcher->updateHeroProductionReqs("baker", "bread");
    EXPECT_EQ(1, set->unfinishedRequirements());

    G::questReqDispatcher->updateHeroProductionReqs("smith", "nails");
    EXPECT_EQ(1, completions);
    // Once the set is done getProgress is empty, while completitionRequirements still gives access
    // to the finished ones.
    EXPECT_TRUE(set->getProgress().empty());
}

// Unlike energy, wood is measured by what the player holds: 90 + 30 shows 120/100. That is enough
// to pay, so isCompleted is true, but without payment there is no tick and no completion.
TEST_F(Requirements, ResourcesToHandOverAreDoneOnlyWhenPaid) {
    G::player->setCharacteristic("wood", 90);
    const auto set = ask({row("spend_resource", "wood", 100)});
    const auto wood = set->getProgress()[0];
    const auto achievement =
        make<CompletitionComponent>(Value::list({row("spend_resource", "wood", 200)}), false, true);
    G::player->add("wood", 30);
    EXPECT_EQ("120/100", wood->getProgressText());
    EXPECT_TRUE(wood->isCompleted() && !wood->showTick());

    G::player->add("wood", -121);  // a sum would land on the mark for paid
    EXPECT_FALSE(wood->isCompleted());
    EXPECT_EQ(0, completions);
    // The achievement, made with true as the third argument, adds up spending instead: the 30
    // gained leave it alone and the 121 lost count in full.
    EXPECT_EQ("121/200", achievement->completitionRequirements()[0]->getProgressText()) << "which counts what is spent";

    wood->skipRequirement();
    EXPECT_EQ("100/100", wood->getProgressText());
    EXPECT_EQ(1, completions);
}

// The target is a point in time, 1000 + 3 = 1003, not a number of ticks. The overdue set began at
// 500 and needed 60, so it ended at 560 and completes at the first chance. The untold set has no
// known start and stays open throughout.
TEST_F(Requirements, WaitingEndsByTheClockEvenWhileTheGameIsClosed) {
    G::timeMgr->init(1000);
    const auto fresh = ask({row("time_passed", "INACTIVE", 3)});
    EXPECT_EQ(1003, fresh->getTimeRequirement()->targetCount);
    const auto overdue = ask({row("time_passed", "INACTIVE", 60)}, true);
    overdue->actualiseProgress(
        readJson(R"({"status": [{"type": "time_passed", "object": "INACTIVE", "count": [500, 60]}]})"));
    const auto untold = ask({row("time_passed", "INACTIVE", 9000)}, true);  // the server has not said since when

    village.pass(2.1);
    EXPECT_EQ(1, completions);
    village.pass(1);
    EXPECT_EQ(2, completions);

    const auto hour = ask({row("time_passed", "INACTIVE", 3600)});
    G::timeMgr->init(G::timeMgr->getCurrentTime() + 3600);  // ticks are lost while the device sleeps
    village.pass(1.1);
    EXPECT_EQ(3, completions);
}

TEST_F(Requirements, WhatStandsInTheVillageIsNotCountedTwice) {
    // Here too a status count is what is missing: 1 of 2 huts left gives 1/2, 4 of 10 wheat left
    // gives 6/10. The hut already stands on the map, so reporting it again must leave 1/2 as it
    // is.
    const auto set = ask({row("finish_building", "hut", 2), row("harvest_crop", "wheat", 10)}, true);
    set->updateProgressWhenNeeded();
    set->actualiseProgress(readJson(R"({"status": [{"type": "finish_building", "object": "hut", "count": 1},
                                                   {"type": "harvest_crop", "object": "wheat", "count": 4}]})"));
    report("finish_building", "hut");  // as it does again whenever the village is built
    village.frame();
    EXPECT_EQ("1/2", set->completitionRequirements()[0]->getProgressText());
    EXPECT_EQ("6/10", set->getProgress()[1]->getProgressText());
    EXPECT_EQ(2, set->unfinishedRequirements());

    const auto anyBuilding = ask({row("finish_building", "INACTIVE", 4, "any")});
    EXPECT_EQ("0/4", anyBuilding->getProgress()[0]->getProgressText());  // it counts from here on
    report("finish_building", "barn");
    EXPECT_EQ("1/4", anyBuilding->getProgress()[0]->getProgressText());
    // Only one hut stands, but 0 missing settles the requirement for three. The stored status wins
    // over what can be seen in the village.
    const auto soldSince = ask({row("finish_building", "hut", 3)}, true);
    soldSince->actualiseProgress(readJson(R"({"status": [{"type": "finish_building", "object": "hut", "count": 0}]})"));
    EXPECT_EQ(1, completions);  // it was bought off

    const auto finishedOnTheWayOut = ask({row("finish_building", "hut", 1)});
    // No report comes for this hut; coming home is enough for the standing one to be found.
    G::visitMgr->returnedHome.dispatch();
    EXPECT_EQ(2, completions);
}

// While the tutorial is unfinished, a quest requirement ignores the bench, but the achievement
// counts it and leaves build mode on. After the tutorial the same report counts for the new quest
// set and ends the placement.
TEST_F(Requirements, OnlyThoseOfQuestsEndAPlacementAndWaitForTheTutorial) {
    Tutorial::setCompletedValue(Value::list());
    const auto shown = ask({row("buy_decoration", "bench", 1)});
    const auto achievement = make<CompletitionComponent>(Value::list({row("buy_decoration", "bench", 1)}), false, true);
    G::stateMgr->activateBuildMode();
    report("buy_decoration", "bench");
    EXPECT_EQ(1, shown->unfinishedRequirements());
    EXPECT_EQ(0, achievement->unfinishedRequirements());
    EXPECT_TRUE(G::stateMgr->isInBuildMode());

    Tutorial::setCompletedValue("completed");
    const auto quest = ask({row("buy_decoration", "bench", 1)});
    report("buy_decoration", "bench");
    EXPECT_TRUE(G::stateMgr->isInNormalMode());
}
