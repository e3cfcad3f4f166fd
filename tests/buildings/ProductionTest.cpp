/*
 * Follows the town's working buildings through their cycle of starting, waiting and collecting: a
 * store, a workshop, a hero's hut, the market with its balloon, and a collector that fills from
 * its neighbours. The tests load or buy a building, drive it by work, time, friends or server
 * messages, and compare the requests sent, so that a step done twice or too early shows up as an
 * extra name. Durations and prices come from the tables in Town.
 */
#include "buildings/production/Collector.h"
#include "buildings/production/CraftingBehaviour.h"
#include "buildings/production/HeroBuilding.h"
#include "buildings/production/MarketBuildingBehaviour.h"
#include "characters/heroes/VillagePeopleManager.h"
#include "economy/collections/CollectionsManager.h"
#include "media/Layers.h"
#include "tests/buildings/Town.h"

using namespace fern;

using Production = Town;

TEST_F(Production, GoesOnFromItsSavedForm) {
    const auto since = [](const char* id, int seconds) { return Value{{"id", id}, {"start_time", start - seconds}}; };
    // The time left is the duration minus the age. The inn needs 100 seconds, so at age 60 it has
    // 40 left; boosted by 0.25 it needs 75, which leaves 15 at age 60 and none at 80. The plank
    // takes 60 and the weed 30. The inn resumes from stocked or boosted but not from working, and
    // a mill saved as ready without data falls back to idle.
    const struct {
        const char *id, *saved;
        Value data;
        const char *state, *sign;
        int secondsLeft = 0;
    } cases[] = {
        {"inn", "working", start, "idle", "tooltip_restock"},
        {"inn", "stocked", start - 60, "working", "", 40},
        {"inn", "stocked", start - 105, "ready_to_collect", "tooltip_rune"},
        {"inn", "boosted", start - 60, "working", "", 15},
        {"inn", "boosted", start - 80, "ready_to_collect", "tooltip_rune"},
        {"mill", "ready_to_collect", {}, "idle", "tooltip_send_to_work"},
        {"mill", "working", since("plank", 10), "working", "", 50},
        {"mill", "working", since("plank", 61), "ready_to_collect", "plank"},
        {"hut", "working", since("weed", 10), "working", "", 20},
        {"hut", "ready_to_collect", since("weed", 0), "ready_to_collect", "tooltip_gold"},
    };
    for (const auto& given : cases) {
        SCOPED_TRACE(std::string(given.id) + " " + given.saved + " " + writeJson(given.data));
        const Ref<Building> building = load(given.id, given.saved, given.data);
        EXPECT_EQ(given.state, stateOf(building));
        EXPECT_EQ(given.sign, signOf(building));
        // A building that waits for nothing reports 0 as the end of its timeout.
        EXPECT_EQ(given.secondsLeft ? start + given.secondsLeft : 0, building->dfa->getTimeoutEnd());
        building->destroy();
    }
}

TEST_F(Production, AStoreTakesFoodAndIsCollectedAgainAndAgain) {
    const Ref<Building> inn = load("inn");
    G::player->setCharacteristic("food", 45);
    // A restock takes 20 food, so 45 pays for two rounds and leaves 5; the third round must send
    // nothing.
    for (int round = 0; round < 3; ++round) {
        work(inn);
        inn->dfa->advance(100);
        work(inn);
    }
    EXPECT_EQ(5, village.amountOf("food"));
    const std::string round = "restock_distribution_building collect_distribution_building ";
    EXPECT_EQ(round + round, asked());
}

TEST_F(Production, AHeroGivesUpWhatAFriendHasCollected) {
    const Ref<Building> inn = load("inn", "stocked", 0);
    inn->performAction();
    // Without queued work the final check would pass for the wrong reason.
    ASSERT_FALSE(G::queueMgr->isIdle());
    inn->friendHelpEffect();
    village.finishWork();
    EXPECT_EQ("", asked());
}

TEST_F(Production, AFriendBoostsAStoreOnce) {
    // At age 90 the second inn has 10 seconds to go, and the boost cuts its 100 to 75, so it is
    // ready at once. They stand in different columns because a building fills its tile.
    const Ref<Building> idle = load("inn"), nearlyDone = load("inn", "stocked", start - 90, 4);
    idle->friendHelpEffect();
    nearlyDone->friendHelpEffect();
    EXPECT_EQ("idle", stateOf(idle));
    EXPECT_EQ("tooltip_rune", signOf(nearlyDone));

    G::stateMgr->changeState(GameState::FRIEND_VISIT_MODE);
    const Ref<Building> visited = load("inn", "stocked", start, 5);
    EXPECT_EQ("tooltip_speed_up", signOf(visited));
    work(visited);
    work(visited);
    EXPECT_EQ(start + 75, visited->dfa->getTimeoutEnd());
    visited->advanceTime();
    work(visited);
    EXPECT_EQ("distribution_boosted collect_distribution_building ", asked());
    EXPECT_EQ("", signOf(visited));
}

TEST_F(Production, AWorkshopChargesOnceAndBuysWhatIsMissing) {
    const Ref<Building> mill = load("mill");
    const auto workshop = as<CraftingBehaviour>(mill);
    // Five missing wood at 4 premium each make 20, halved by craft_now_discount to 10, plus the
    // recipe's own 1: that is 11, and the player has 10. With 3 wood the two missing ones cost 4,
    // so 5 premium are spent.
    workshop->startCrafting("plank");  // would cost 11
    EXPECT_EQ("idle", stateOf(mill));

    G::player->setCharacteristic("wood", 3);
    workshop->startCrafting("plank");
    EXPECT_EQ(0, village.amountOf("wood"));
    G::player->setCharacteristic("wood", 5);
    // The mill is busy, so this call must take nothing although the wood is there.
    workshop->startCrafting("plank");
    EXPECT_EQ(5, village.amountOf("premium"));
    EXPECT_FALSE(workshop->canRemoveFriend());

    village.pass(61);
    work(mill);
    EXPECT_EQ("craft_item collect_crafting ", asked());
    EXPECT_TRUE(workshop->currentRecipe.isNothing());
}

TEST_F(Production, AHeroArrivesOnceAndDoesOneJobAtATime) {
    const Ref<Building> hut = load("hut");
    hut->buildingBehaviour->onCompletion(*hut);
    EXPECT_EQ(1, G::vllgrsMgr->getVilagersCount());
    const Ref<HeroProduction> production = HeroProduction::ofHero("ann");
    production->startProduction("weed");
    production->startProduction("weed");
    hut->dfa->advance(30);
    work(hut);
    EXPECT_EQ("save_villager_timestamp add_villager start_hero_production collect_hero_production_rewards ", asked());
    EXPECT_EQ(R"({"villager_id":"ann","production_id":"weed","column":3,"row":3})",
              writeJson(village.requests().back()["data"]));

    EXPECT_TRUE(production->isIdle());
    hut->destroy();
    // A hero whose hut is gone must not count as free to work.
    EXPECT_FALSE(production->isIdle());
}

TEST_F(Production, TheBalloonWaitsForTheServerAndFliesOnce) {
    const Ref<Building> building = buy("market");
    const auto market = as<MarketBuildingBehaviour>(building);
    G::collectionsManager->tradeInCollection("shells");
    village.pass(60);
    EXPECT_EQ(0, G::layers->balloon->numChildren());
    // The trade was asked for 60 seconds ago, but the balloon rises when this entry arrives. Its
    // start is the present moment, so the 20 seconds of completion_time run from here.
    G::collectionsManager->addCollectionInProgress({{"id", "shells"}, {"trading_start_time", start + 60}});
    village.pass(8);
    EXPECT_EQ(1, G::layers->balloon->numChildren());
    EXPECT_FALSE(market->mouseActionsEnabled());
    village.pass(2);
    EXPECT_TRUE(market->mouseActionsEnabled());
    EXPECT_FALSE(market->canRemoveFriend());

    village.pass(12);
    // A click during the landing must leave the rewards uncollected; the click after it fetches
    // them.
    building->onClick();  // while it lands
    EXPECT_TRUE(market->hasRewardsToCollect());
    village.pass(9);
    building->onClick();
    EXPECT_EQ("place_building trade_in_collection complete_collections collect_collections_rewards ", asked());
    EXPECT_EQ(0, G::layers->balloon->numChildren());
    EXPECT_EQ("", signOf(building));
}

TEST_F(Production, ACollectorFillsFromWhatIsNear) {
    village.setTable("c_collector", {{{"id", "mill"}, {"type", "gold"}, {"capacity", 2}, {"range", 1}}});
    // The collector starts at 1 of 2 with a range of 1. The inn in column 6 is too far away to
    // count, while the one in column 3 supplies the single bump that is still needed.
    const Ref<WorldObject> collector = Collector::createFromSaved(2, 3, {{"id", "mill"}, {"state", 1}});
    const Ref<Building> far = load("inn", "stocked", 0, 6), near = load("inn", "stocked", 0);
    far->friendHelpEffect();
    EXPECT_EQ("", asked());
    for (int i = 0; i < 2; ++i) {
        near->advanceTime();
        near->friendHelpEffect();
    }
    work(collector);
    EXPECT_EQ("bump_collector collect_collector ", asked());
}
