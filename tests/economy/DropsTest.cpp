/*
 * Follows rewards from the moment they drop until they are credited. The tests hand a JSON list to
 * DropManager, let village time pass, and compare the purse, the stash, the offers and the
 * children of the layers. Amounts are credited on arrival and not on dropping, so the spans given
 * to pass() decide what a check sees. Loading and reloading the game hold the drops back or
 * discard them. The last test needs no drops and asks RewardUtil directly.
 */
#include "core/time/TimeManager.h"
#include "economy/drops/DropManager.h"
#include "economy/drops/RisingTexts.h"
#include "economy/RewardUtil.h"
#include "economy/Stash.h"
#include "link/ClientToServer.h"
#include "media/Layers.h"
#include "platform/stage/Stage.h"
#include "publisher/offers/SpecialOffer.h"
#include "publisher/offers/SpecialOffersManager.h"
#include "startup/Main.h"
#include "tests/economy/Purse.h"
#include "tests/support/AskedWindows.h"
#include "world/camera/Camera.h"
#include "world/map/TransformationUtil.h"

using namespace fern;

namespace {

struct Drops : Purse {
    // Drops wait for the loading bar, so it counts as completed from the start.
    Drops() { G::main->isLoadingBarCompleted = true; }
    // With add set to false the rewards are shown but not credited.
    static void drop(const char* rewards, bool add = true) { G::dropMgr->dropOnHero(readJson(rewards), "test", add); }
};

}  // namespace

TEST_F(Drops, ArriveOneAfterAnotherAndLeaveNothingBehind) {
    int collected = 0;
    G::dropMgr->allDropsCollected.add(unowned([&] { ++collected; }));
    drop(R"([{"type": "gold", "amount": 1}, {"type": "gold", "amount": -7}, {"type": "gold", "amount": 10}])");
    village.pass(0.56);
    // The negative amount never becomes a drop, which leaves 1 and 10: the purse goes from 100 to
    // 101 and then to 111.
    EXPECT_EQ(2, G::dropMgr->dropCount());
    EXPECT_EQ(100, held("gold"));
    village.pass(1.1);
    EXPECT_EQ(101, held("gold"));
    village.pass(0.4);
    EXPECT_EQ(111, held("gold"));
    // The signal comes once for the whole list, not once for each reward.
    EXPECT_EQ(1, collected);
    EXPECT_TRUE(G::dropMgr->isIdle());
    EXPECT_EQ(0, G::layers->fxLayer->numChildren());
}

TEST_F(Drops, TheNamesOfAListWaitUntilTheOneBeforeHasBeenRead) {
    drop(R"([{"type": "gold", "amount": 1}])");
    drop(R"([{"type": "gold", "amount": 2}])");  // falls with the first, and is named with it
    village.pass(0.55);
    drop(R"([{"type": "gold", "amount": 4}])");
    // A list can be marked visible and still be fully transparent, so both conditions count.
    const auto visibleLists = [] {
        const lumencore::Node& texts = *G::layers->textLayer;
        int visible = 0;
        for (int i = 0; i < texts.numChildren(); ++i)
            visible += texts.getChild(i)->isVisible() && texts.getChild(i)->alpha() > 0;
        return visible;
    };
    village.pass(0.8);
    EXPECT_EQ(0, G::dropMgr->dropCount()) << "the rewards themselves do not wait";
    village.pass(0.6);
    EXPECT_EQ(2, G::layers->textLayer->numChildren());
    EXPECT_EQ(1, visibleLists());
    // The first two lists dropped together and share one list of names with two lines. The third
    // came 0.55 s later and has its own, which stays hidden for now.
    EXPECT_EQ(2, G::layers->textLayer->getChild(0)->numChildren());
    village.pass(1.2);
    EXPECT_EQ(1, visibleLists());
    EXPECT_TRUE(G::layers->textLayer->getChild(1)->isVisible());
    village.pass(4);
    EXPECT_EQ(0, G::layers->textLayer->numChildren());
}

TEST_F(Drops, TheirNamesEndBeforeTheSideMenu) {
    constexpr int picture = 33, sideMenu = 62;
    const double width = G::stage->fullScreenWidth();
    G::camera->setCurrentZoom(0.5);
    for (const int beyondTheEdge : {-5, 20}) {
        // The head stands 5 units inside the right edge or 20 beyond it, and in both cases the
        // names must end 62 before the edge.
        const Point head = TransformationUtil::stageToWorld({width + beyondTheEdge, 300});
        const auto names = make<RisingTexts>(head);
        names->addLine("1 gold");
        const double end = names->x() + picture * names->scaleX();
        // At zoom 0.5 world and stage lengths differ, so the end is converted back before it is
        // compared with the stage width.
        EXPECT_LE(TransformationUtil::worldToStage({end, head.y}).x, width - sideMenu) << beyondTheEdge;
    }
}

TEST_F(Drops, EachKindAppliesItsReward) {
    AskedWindows::install();  // drops wait while one is open
    G::player->setCharacteristic("food", 0);
    G::offersMgr->triggerNewOffer("other", 0.9, 60);
    // Taken before the drop, because the offer's end is reckoned from this moment and not from the
    // arrival seconds later.
    const std::int64_t start = G::timeMgr->getCurrentTime();
    drop(R"([{"type": ["carp", "c_fishing"], "amount": 3}, {"type": ["rain", "c_recipe"], "amount": 2},
             {"type": "energy", "amount": 5}, {"type": ["bench", "c_inventory_decorations", "c_decorations"]},
             {"type": ["sale", "c_special_offers", 0.8], "amount": 60},
             {"type": ["sale", "c_special_offers", 0.8], "amount": 30}])");
    // This list is not credited, so neither its carp nor its 5 gold may appear in the totals
    // below.
    drop(R"([{"type": ["carp", "c_fishing"], "amount": 3}, {"type": "gold", "amount": 5}])", false);
    village.pass(3.5);
    EXPECT_EQ(6, held("food"));
    EXPECT_EQ(103, held("gold"));
    EXPECT_EQ(10, held("energy"));
    EXPECT_EQ("{}", asked("request_energy_info"));
    EXPECT_EQ(2, G::stash->getInStashCount("c_inventory_potions", "rain"));
    // The bench was dropped without an amount and counts as one.
    EXPECT_EQ(1, G::stash->getInStashCount("c_inventory_decorations", "bench"));
    const auto offers = G::offersMgr->getAllActiveOffersFromCategory("coupon");
    ASSERT_EQ(1, offers.size());
    EXPECT_EQ("sale", offers[0]->getId());
    // Both drops of the sale feed a single offer, 60 + 30 = 90 seconds.
    EXPECT_EQ(start + 90, offers[0]->getEndTime()) << "as at the server, however long it flies";
}

TEST_F(Drops, WaitForTheLoadingScreen) {
    G::main->isLoadingBarCompleted = false;
    drop(R"([{"type": "gold", "amount": 1}])");
    village.pass(2);
    EXPECT_EQ(100, held("gold"));
    // The signal alone releases the waiting drops, for the flag is still false here.
    G::main->loadingBarCompleted.dispatch();
    village.pass(2);
    EXPECT_EQ(101, held("gold"));
}

TEST_F(Drops, EndWithTheirVillageUnapplied) {
    drop(R"([{"type": "gold", "amount": 1}])");
    village.pass(0.7);
    drop(R"([{"type": "gold", "amount": 1}])");
    // One reward is on its way and another has just been dropped. The reload clears both from the
    // layers at once, and the purse stays at 100 afterwards.
    G::c2s->gameWillReload.dispatch();
    EXPECT_EQ(0, G::layers->fxLayer->numChildren() + G::layers->dropLayer->numChildren());
    village.pass(2);
    EXPECT_EQ(100, held("gold"));
}

TEST_F(Purse, RewardsKnowTheirPicturesAndWhatTheyName) {
    // A picture named in the reward itself goes before the usual one of its kind, so "own"
    // replaces the loaf.
    for (const auto& [reward, picture] :
         {std::pair{R"({"type": "food"})", "resources/loaf"},
          {R"({"type": "food", "img": "own"})", "resources/own"},
          {R"({"type": ["rain", "c_recipe"]})", "quests/flask"},
          {R"({"type": ["mill", "c_inventory_buildings", "c_crafting_building"]})", "thumbnails/sails"},
          {R"({"type": ["bench", "c_inventory_decorations", "c_decorations"]})", "thumbnails/bench"}})
        EXPECT_EQ(picture, RewardUtil::getRewardImageName(readJson(reward)));

    const Value rewards = readJson(R"([{"type": ["roulette", "luck"]}, {"type": ["rain", "c_recipe"]}])");
    // Gold and bench are not in the list by name but are found through the roulette, while rain is
    // named directly.
    for (const char* id : {"gold", "bench", "rain"}) EXPECT_TRUE(RewardUtil::hasReward(rewards, id)) << id;
    EXPECT_FALSE(RewardUtil::hasReward(rewards, "food"));
}
