/*
 * Checks how taps on objects become queued work, who carries it out, and when it is charged,
 * reported or dropped. A tap queues a step on a Stump, and the queue manager gives it to the hero
 * or a villager or keeps it in the waiting list. The worker walks there, a bar fills, and just
 * then the cost is taken and the request sent. Most tests queue several taps, disturb the work
 * halfway, let it finish and compare reported() with the ids expected. The map is a meadow with an
 * island that cannot be reached on foot.
 */
#include <gtest/gtest.h>

#include "buildings/Building.h"
#include "characters/heroes/Hero.h"
#include "characters/heroes/VillageDude.h"
#include "characters/heroes/VillagePeopleManager.h"
#include "core/G.h"
#include "economy/drops/RisingTexts.h"
#include "economy/Player.h"
#include "link/ClientToServer.h"
#include "media/Layers.h"
#include "platform/io/Formats.h"
#include "social/VisitManager.h"
#include "tests/support/TestVillage.h"
#include "world/camera/Camera.h"
#include "world/GameState.h"
#include "world/map/BuildingsUtil.h"
#include "world/map/TransformationUtil.h"
#include "world/path/PathFinder.h"
#include "world/tasks/QueueManager.h"
#include "world/tasks/WalkToTileCommand.h"
#include "world/tasks/WorkBar.h"
#include "world/tasks/WorldObjectActionComponent.h"

using namespace fern;

namespace {

// Each of its steps takes 120 frames.
struct Stump : WorldObject {
    Stump(std::string name, int steps) {
        id = std::move(name);
        actionComponent = make<WorldObjectActionComponent>(*this, make<ActionDataObject>("", 1, "dig", 0, 0, steps));
    }
    std::string_view getClassName() const override { return "Stump"; }
    bool isPlayersActionAvailable() const override { return awaitsWork; }
    int getActionEnergyCost() const override { return energy; }
    // Tells whether the step was accepted. It is refused when no steps are left to queue, when
    // there is no way to the object or when a visitor may not do it.
    bool tap(const Value& boost = {}, const Value& extraCost = {}) {
        return actionComponent->queueAction(boost, extraCost);
    }
    int done() const { return actionComponent->getCurrentStep(); }

    // Tests clear this while work is queued or running, to stand for an object that needs no more
    // work.
    bool awaitsWork = true;
    int energy = 1;
};

// A meadow of 12 x 12 tiles with the hero at 2, 2, and an island at 20, 20.
TestVillage::Given meadow() {
    Value map = Value::list();
    const auto add = [&](int column, int row) { map.push({{"key", Value::list({column, row})}, {"value", {}}}); };
    for (int column = 1; column <= 12; ++column)
        for (int row = 1; row <= 12; ++row) add(column, row);
    // Shares no edge or corner with the meadow, so no path leads here or away.
    add(20, 20);
    return {.content = readJson(R"({
                "c_parameters": [{"id": "player_start_position", "value": [2, 2]}],
                "c_friend_settlement_actions": [{"id": "dig"}],
                "c_buildings": [{"id": "hut", "symbol_id": "hut", "building_type": "c_hero_building"}],
                "c_hero_building": [{"id": "hut", "hero": "gardener"}],
                "c_hero": [{"id": "gardener", "symbol_id": "gardener", "idle_animations": []}]})"),
            .playerState = {{"game_map", map}}};
}

struct WorkTest : testing::Test {
    WorkTest() { G::player->setCharacteristic("energy", 20); }

    Ref<Stump> stump(const char* name, int column, int row, int steps = 1) {
        const auto made = make<Stump>(name, steps);
        made->addToMap(column, row);
        return made;
    }
    // Puts the villager straight into the manager's list, past initVillager(), so a test can
    // choose the place freely.
    Ref<Hero> villagerAt(int column, int row) {
        const Point place = TransformationUtil::tileCoordsToWorld({row, column});
        G::vllgrsMgr->villagers.push_back(make<VillageDude>(Value{{"id", "gardener"}}, place));
        return G::vllgrsMgr->villagers.back()->hero;
    }
    // The ids of what was worked on, in order.
    std::string reported() const {
        std::string ids;
        for (const Value& request : village.requests())
            if (request["action"] == "dig") ids += request["data"]["id"].text();
        return ids;
    }
    static int energy() { return TestVillage::amountOf("energy"); }
    static int bars() { return G::layers->ingameGuiLayer->numChildren(); }

    TestVillage village{meadow()};
};

TEST_F(WorkTest, AStepIsChargedAndReportedWhenItsBarIsFull) {
    const auto a = stump("a", 2, 2);  // under the hero's feet, so there is no walk
    a->energy = 3;
    G::player->setCharacteristic("wood", 5);
    ASSERT_TRUE(a->tap({}, readJson(R"([["wood", 2]])")));
    // Its single step is already queued, so a second tap finds nothing left to do.
    EXPECT_FALSE(a->tap());

    // After 120 frames the bar is there and nothing has been paid. The next frame completes the
    // step: energy falls from 20 to 17 and wood from 5 to 3.
    for (int frame = 0; frame < 120; ++frame) village.frame();
    EXPECT_EQ(20, energy());
    EXPECT_EQ(1, bars());
    village.frame();
    EXPECT_EQ(17, energy());
    EXPECT_EQ(3, village.amountOf("wood"));
    EXPECT_EQ(0, bars());
    // The extra energy is reported before the step itself, and of a cost of 3 it names 2.
    EXPECT_EQ(R"([{"type":"energy","action":"use_extra_energy","data":{"amount":2}},)"
              R"({"type":"player","action":"dig","data":{"id":"a","column":2,"row":2}}])",
              writeJson(Value::list(village.requests())));
}

TEST_F(WorkTest, TheHeroWorksInTheOrderOfTheTaps) {
    const auto a = stump("a", 8, 3, 5), b = stump("b", 3, 9);
    int cleared = 0;
    for (const auto& target : {a, a, b, a}) target->tap();
    G::queueMgr->commandsCleared.add(unowned([&] { ++cleared; }));
    // The text counts the steps that are queued, not those that are done: three of the four taps
    // went to this stump.
    EXPECT_EQ("3/5", a->actionComponent->multistepComponent->getProgressText());
    village.finishWork();
    EXPECT_EQ("aaba", reported());
    EXPECT_EQ(3, a->done());
    EXPECT_EQ(1, cleared);
    EXPECT_EQ(0, bars());
    // The listener refers to a local count, while the village belongs to the fixture and outlives
    // this function. It has to go before the count does.
    G::queueMgr->commandsCleared.removeAll();
}

TEST_F(WorkTest, AWalkKeepsItsPaceAndEndsForWork) {
    const Ref<Hero> hero = G::player->hero;
    const Point start = hero->getPosition();
    const auto stroll = make<WalkToTileCommand>(G::getTile(12, 2));
    stroll->setPath({start, {start.x + 700, start.y}});
    G::player->commandList->add(stroll);
    village.pass(1);
    // Half of the path of 700 is covered by now, give or take 24.
    EXPECT_NEAR(start.x + 350, hero->node->x(), 24);
    EXPECT_EQ(-1, hero->node->scaleX());
    // A stroll does not count as being busy, so work may break it off.
    EXPECT_TRUE(G::player->commandList->isNotBusy());

    hero->node->setPosition(start.x, start.y);
    stump("a", 2, 2)->tap();
    village.finishWork();
    // The work lies at the hero's feet. Had the stroll gone on, the hero would have ended further
    // to the right.
    EXPECT_EQ(start.x, hero->node->x());
    EXPECT_EQ("a", reported());
}

TEST_F(WorkTest, NoBarThatWaitsLiesOverTheOneThatFills) {
    const auto busy = stump("a", 2, 2), waiting = stump("b", 3, 2);
    for (const auto& target : {busy, waiting}) {
        target->tap();
        village.frame();
    }
    ASSERT_EQ(2, bars());
    // The child at index 1 is drawn over the one at index 0. The bar of the second stump was asked
    // for later, but the one that fills has to be on top.
    EXPECT_EQ(busy->getGuiX(), G::layers->ingameGuiLayer->getChild(1)->x());
}

TEST_F(WorkTest, BoostsDoSeveralStepsAtTheirOwnPrice) {
    // A negative count is the number of steps to do, and any other the number to leave over. Of
    // five steps, -3 does 3, 0 does 5 and 1 does 4, while -9 is cut to the 5 that exist.
    for (const auto& [count, steps] : {std::pair{-3, 3}, {0, 5}, {1, 4}, {-9, 5}}) {
        const auto a = stump("a", 2, 3, 5);
        G::player->setCharacteristic("boost", 1);
        a->tap({{"id", "axe"}, {"action_count", count}, {"resource_cost", readJson(R"([["boost", 1]])")}});
        village.finishWork();
        EXPECT_EQ(steps, a->done()) << count;
        EXPECT_EQ(0, village.amountOf("boost"));
        // Clears the tile for the stump of the next round.
        a->destroy();
    }
    // The boost was paid for with its own resource, so no energy is taken, and the steps are not
    // sent as "dig".
    EXPECT_EQ(20, energy());
    EXPECT_EQ("", reported());
}

TEST_F(WorkTest, TheLastEnergyEndsAllWork) {
    G::player->setCharacteristic("energy", 2);
    const auto a = stump("a", 4, 4, 3), b = stump("b", 6, 6);
    // Four steps at one energy each, with energy for two. The third step on "a" and the one on "b"
    // are dropped.
    for (const auto& target : {a, a, a, b}) target->tap();
    village.finishWork();
    EXPECT_EQ("aa", reported());
    EXPECT_EQ(2, a->done());
    EXPECT_EQ(0, bars());
    // Dropped work must not stay marked as queued, or the stump could not be tapped again.
    EXPECT_TRUE(b->actionComponent->canQueueAction());
}

TEST_F(WorkTest, WhatIsSpentDuringAStepCancelsIt) {
    const auto a = stump("a", 2, 2);
    G::player->setCharacteristic("wood", 1);
    a->tap({}, readJson(R"([["wood", 1]])"));
    village.pass(2);
    // The wood was there when the step was queued but is missing when it would be charged. The
    // step then counts for nothing: no request, no energy taken, no progress.
    G::player->setCharacteristic("wood", 0);
    village.finishWork();
    EXPECT_EQ("", reported());
    EXPECT_EQ(20, energy());
    EXPECT_EQ(0, a->done());
}

TEST_F(WorkTest, TheWorkerGoesOnWhateverBecomesOfItsTarget) {
    const auto busy = stump("a", 2, 2, 2), waiting = stump("b", 4, 4), content = stump("c", 5, 5);
    const auto felled = stump("d", 6, 6), last = stump("e", 7, 7);
    // This stump disappears from within the signal that reports its completion, so the worker
    // loses its target at the very moment of finishing.
    felled->actionComponent->commandCompleted.add(bind(felled, &Stump::destroy));
    for (const auto& target : {busy, busy, waiting, content, felled, last}) target->tap();
    village.pass(1);
    waiting->destroy();
    content->awaitsWork = false;
    // Destroyed during the first of its two steps. The steps on "a", "b" and "c" are all lost, and
    // just "d" and "e" cost one energy each, from 20 to 18.
    busy->destroy();
    village.finishWork();
    EXPECT_EQ("de", reported());
    EXPECT_EQ(18, energy());
    EXPECT_EQ(0, bars());
}

TEST_F(WorkTest, WhatAFriendDoesWhileTheBarRunsCostsNothing) {
    const auto collected = stump("a", 2, 2), next = stump("b", 3, 3);
    collected->tap();
    next->tap();
    village.pass(1);
    // The bar for "a" is already running. When it is full there is nothing left to collect, so
    // just the step on "b" is paid for.
    collected->awaitsWork = false;
    village.finishWork();
    EXPECT_EQ("b", reported());
    EXPECT_EQ(19, energy());
}

TEST_F(WorkTest, AReloadCancelsEverything) {
    const auto a = stump("a", 2, 2, 3), b = stump("b", 9, 9), c = stump("c", 9, 5);
    villagerAt(10, 10);
    for (const auto& target : {a, a, b, c}) target->tap();
    village.pass(1);
    G::c2s->gameWillReload.dispatch();
    EXPECT_TRUE(G::queueMgr->isIdle());
    EXPECT_EQ(0, bars());
    // Enough time for a step that had survived to finish and show up in the requests.
    village.pass(10);
    EXPECT_EQ("", reported());
}

TEST_F(WorkTest, TheBarOfAStepThatWaitsDoesNotFollowTheHero) {
    const auto a = stump("a", 9, 9, 2), b = stump("b", 3, 3);
    for (const auto& target : {a, b, a}) target->tap();
    village.frame();
    const lumencore::Node& bar = *G::layers->ingameGuiLayer->getChild(0);
    const int place = bar.y();
    while (a->done() == 0) village.frame();
    EXPECT_EQ(place, bar.y());
    village.pass(2);
    // A change of zoom must not move the waiting bar to the hero either.
    G::camera->zoomChanged.dispatch();
    EXPECT_EQ(place, bar.y());
}

TEST_F(WorkTest, AWorkerBehindTheTargetLiftsItsBarWithinTheRoomThatRibbonsLeave) {
    const auto a = stump("a", 9, 9);
    a->tap();
    village.frame();
    const lumencore::Node& bar = *G::layers->ingameGuiLayer->getChild(0);
    // Taken while the hero is still on the way from 2, 2. A smaller y is higher on the screen, so
    // the lifted bar has to end below this number.
    const int atRest = bar.y();
    village.finishWork();
    EXPECT_LT(bar.y(), atRest);
    EXPECT_TRUE(WorkBar::boundsOver(*a).contains(bar.x(), bar.y()));
}

TEST_F(WorkTest, NamesOfRewardsLeaveTheCountOfStepsFree) {
    const auto a = stump("a", 2, 2, 3);
    a->tap();
    village.frame();
    const lumencore::Node& bar = *G::layers->ingameGuiLayer->getChild(0);
    // Puts the upper edge of the view 130 above the bar: the centre is moved down by half the
    // height of the view and up by 130.
    G::camera->setCenterPosition(bar.x(), bar.y() - 130 + G::camera->currentHeight() / 2);  // little room above it
    // The area to the right of the bar where the count of steps is written.
    const Rectangle count{bar.x() + 50.0, bar.y() - 12.0, 36, 24};
    // Tries 17 by 11 starting points around the bar. Wherever the text would begin, its box of 100
    // by 28 has to be moved clear of the count.
    for (int x = -160; x <= 160; x += 20)
        for (int y = -40; y <= 160; y += 20) {
            const auto names = make<RisingTexts>(Point{double(bar.x() + x), double(bar.y() + y)});
            names->addLine("3 wood");
            EXPECT_FALSE(count.intersects({double(names->x()), double(names->y()), 100, 28})) << x << ", " << y;
        }
}

TEST_F(WorkTest, WhatCannotBeReachedIsNotQueued) {
    EXPECT_FALSE(stump("a", 20, 20)->tap());
    EXPECT_TRUE(G::queueMgr->isIdle());
}

TEST_F(WorkTest, AVisitorDoesOnlyWhatVisitorsMay) {
    G::stateMgr->changeState(GameState::FRIEND_VISIT_MODE);
    G::visitMgr->visiteeId = "ada";
    const auto a = stump("a", 3, 3), b = stump("b", 4, 4);
    // Visitors may do what the content lists as friend actions, and that is "dig" alone. With
    // another command the second stump refuses the tap.
    b->actionComponent->updateActionDataProperties({{"worldObjectCommandType", "pull_down"}});
    EXPECT_TRUE(a->tap());
    EXPECT_FALSE(b->tap());
    village.finishWork();
    EXPECT_EQ(R"([{"type":"friend","action":"friend_settlement_action",)"
              R"("data":{"id":"a","column":3,"row":3,"player_id":"ada","action":"dig"}}])",
              writeJson(Value::list(village.requests())));
}

// --- Villagers

TEST_F(WorkTest, TheNearestVillagerWithAWayHelps) {
    villagerAt(20, 20);  // the nearest, but on the island
    const Ref<Hero> far = villagerAt(1, 1), near = villagerAt(1, 3);
    const auto a = stump("a", 3, 3), b = stump("b", 12, 12, 2);
    // The hero takes "a", so "b" needs a villager. The one on the island is 8 tiles away in each
    // direction but has no path, and of the other two the one at 1, 3 is closer than the one at 1,
    // 1.
    for (const auto& target : {a, b, b}) target->tap();
    EXPECT_EQ(G::player->hero, a->actionComponent->assignedHero);
    EXPECT_EQ(near, b->actionComponent->assignedHero);
    EXPECT_TRUE(G::queueMgr->listOf(far.get())->isIdle());
    village.finishWork();
    EXPECT_EQ("abb", reported());
}

TEST_F(WorkTest, WhoRunsOutOfWorkTakesOneTargetThatWaits) {
    const Ref<Hero> villager = villagerAt(9, 9);
    const auto x = stump("x", 2, 2), y = stump("y", 9, 12, 2);
    const auto a = stump("a", 4, 4, 2), b = stump("b", 6, 6), c = stump("c", 7, 4);
    // The hero gets "x" and the villager "y", which leaves a, a, y, b and c to wait.
    for (const auto& target : {x, y, a, a, y, b, c}) target->tap();
    EXPECT_EQ(5u, G::queueMgr->waitingList.size());
    village.pass(4.1);
    EXPECT_EQ(G::player->hero, a->actionComponent->assignedHero);
    // Whoever runs out of work takes the waiting steps of one target: the hero both on "a", the
    // villager the one on "y". Two remain, "b" and "c".
    EXPECT_EQ(2u, G::queueMgr->waitingList.size());  // the second step on "y" went to the villager
    village.finishWork();
    EXPECT_EQ("xyayabc", reported());
}

TEST_F(WorkTest, AVillagerWithoutAWayGivesUpOnlyItsOwnWork) {
    const auto a = stump("a", 2, 2), b = stump("b", 5, 5);
    villagerAt(20, 20);
    a->tap();
    b->tap();
    EXPECT_EQ(1u, G::queueMgr->waitingList.size());
    const Ref<Hero> newcomer = villagerAt(20, 20);  // takes what waits, and finds no way
    EXPECT_TRUE(G::queueMgr->listOf(newcomer.get())->isIdle());
    // The step that the newcomer gave up is no longer queued, so "b" can be tapped again, while
    // the hero's own work on "a" goes on.
    EXPECT_TRUE(b->actionComponent->canQueueAction());
    village.finishWork();
    EXPECT_EQ("a", reported());
}

TEST_F(WorkTest, ANewVillagerStandsBeforeItsHutAndIsRemembered) {
    const auto hut = refCast<Building>(Building::createFromSaved(6, 6, {{"id", "hut"}}));
    G::vllgrsMgr->initVillager("gardener", *hut);
    // The content has no hero of this name, so no villager comes of it and the count stays at one.
    G::vllgrsMgr->initVillager("stranger", *hut);
    ASSERT_EQ(1, G::vllgrsMgr->getVilagersCount());
    EXPECT_EQ(hut->node->y() + 105, G::vllgrsMgr->villagers[0]->hero->node->y());
    EXPECT_TRUE(G::vllgrsMgr->hasVillager("gardener"));
    EXPECT_EQ("add_villager", village.requests().back()["action"].text());

    // One time is a number and one a text. Compared as numbers, 4 comes before 30; compared as
    // texts, "30" would come first and the order would be wrong.
    G::playerState.set("crew", readJson(R"([{"id": "c", "timestamp": 30}, {"id": "a", "timestamp": "4"}])"));
    EXPECT_EQ((std::vector<std::string>{"a", "c"}), G::vllgrsMgr->getVillagersByArrivalTime());
}

}  // namespace
