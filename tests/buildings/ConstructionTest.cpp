/*
 * Follows buildings from the bought or loaded site to the finished, sold or stashed one. The tests
 * drive a building through clicks, signals and direct calls, then compare three views of it: its
 * own flags and sign, the list of requests to the server, and shared state such as the map layers,
 * the celebration clip and the count of buildings on the map.
 */
#include "buildings/construction/Celebration.h"
#include "buildings/construction/IncompleteBuildingBehaviour.h"
#include "buildings/production/Couldron.h"
#include "buildings/production/DistributionBuilding.h"
#include "economy/GameUtil.h"
#include "media/Layers.h"
#include "social/PartnerManager.h"
#include "tests/buildings/Town.h"

using namespace fern;

namespace {

using Construction = Town;

// Reads the names from the state meant for the server, in order, so duplicates and wrong removals
// show up in the text.
std::string hiredIn(const Ref<Building>& building) { return writeJson(building->buildingServerState["state"]["data"]); }

}  // namespace

TEST_F(Construction, RisesStepByStepAndIsFinishedOnceItIsPaid) {
    const Ref<Building> inn = buy("inn");
    const auto site = as<IncompleteBuildingBehaviour>(inn);
    const int overBareGround = inn->getGuiY();
    work(inn);
    EXPECT_FALSE(inn->node->isVisible() || inn->readyToFinish);
    EXPECT_LT(inn->getGuiY(), overBareGround);
    work(inn);
    EXPECT_TRUE(inn->node->isVisible() && inn->readyToFinish);
    EXPECT_EQ("tooltip_scissors", signOf(inn));

    // Without the wood the call must change nothing. The two calls after it take 5 of the 12 wood
    // between them and send a single complete_building.
    site->finishWithResources();
    EXPECT_FALSE(inn->completed);
    G::player->setCharacteristic("wood", 12);
    site->finishWithResources();
    site->finishWithResources();  // a second window
    EXPECT_EQ(7, village.amountOf("wood"));
    EXPECT_TRUE(as<DistributionBuilding>(inn));
    EXPECT_EQ("tooltip_restock", signOf(inn));
    EXPECT_EQ("place_building build_progress build_progress complete_building ", asked());

    EXPECT_TRUE(Celebration::getClip());
    village.pass(1);
    // The celebration outlives the second that has passed, so destroying the building is what has
    // to remove its clip.
    inn->destroy();
    EXPECT_FALSE(Celebration::getClip());
}

TEST_F(Construction, ASiteIsLiftedOffTheMapWithItsBuilding) {
    const Ref<Building> inn = load("inn", Building::NOT_BUILT, 1);
    G::stateMgr->changeState(GameState::MOVE_MODE);
    inn->startMovePlaced();
    village.frame();
    constexpr int buildingFloorAndWalls = 3;
    // A site is drawn by more than the building's own node, and what belongs to it must change
    // layers together, both when lifted and when the move is cancelled.
    EXPECT_EQ(buildingFloorAndWalls, G::layers->move->numChildren());
    inn->onMovedCancelled({3, 3});
    EXPECT_EQ(0, G::layers->move->numChildren());
}

TEST_F(Construction, WithoutStepsItStandsAtOnce) {
    const Ref<Building> cauldron = buy("magic_cauldron");
    EXPECT_TRUE(cauldron->completed && cauldron->node->isVisible());
    EXPECT_EQ("place_building ", asked());
    EXPECT_FALSE(Celebration::getClip());
    EXPECT_TRUE(G::cauldron && G::cauldron == as<Couldron>(cauldron));
    cauldron->destroy();
    EXPECT_FALSE(G::cauldron);
}

TEST_F(Construction, FriendsComeAndGo) {
    const Ref<Building> mill = load("mill", Building::HIRING, Value::list({"a"}));
    village.pass(0.5);  // its clip loads
    EXPECT_TRUE(mill->readyToFinish);
    // The mill starts with a, so hearing of a again must not add it twice, and d was hired for
    // another building. Taking b away then leaves a and c.
    for (const char* id : {"a", "b", "c"}) G::partnerMgr->friendHired.dispatch("mill", id);
    G::partnerMgr->friendHired.dispatch("inn", "d");
    mill->removeEmployee("b", {});
    EXPECT_EQ(R"(["a","c"])", hiredIn(mill));

    mill->finishBuilding();
    mill->removeEmployee("a", {"c"});
    // Losing an employee after finishBuilding puts the mill back among the unfinished: it has no
    // state machine and shows the scissors again.
    EXPECT_FALSE(mill->completed || mill->dfa || mill->isPlayersActionAvailable());
    EXPECT_EQ(R"(["c","vek-quorvel"])", hiredIn(mill));
    EXPECT_EQ("tooltip_scissors", signOf(mill));
}

TEST_F(Construction, WhatLeavesTheMapFreesItsPlace) {
    const Ref<Building> sold = load("inn"), busy = load("inn", "stocked", start, 4),
                        stored = load("mill", "idle", {}, 5);
    buy("market");  // for premium
    // The market is not counted. Selling one inn and stashing the mill takes the count from 3 to
    // 1, as the stocked inn refuses to be stashed.
    EXPECT_EQ(3, G::bldgMgr->buildingsOnMap);
    for (const auto& [neighbour, building] : {std::pair{"ann", "inn"}, {"bob", "mill"}}) {
        G::partnerMgr->friends->addNeighbour(neighbour);
        Friends::friendHired(neighbour, building);
    }
    GameUtil::sell(*sold);
    busy->stash();
    stored->stash();
    EXPECT_EQ(1, G::bldgMgr->buildingsOnMap);
    EXPECT_FALSE(busy->destroyed());
    EXPECT_EQ("", G::partnerMgr->getFriendData("ann")->getWorkPlace());
    // A stashed mill keeps its worker, while the sale of an inn sends its worker away.
    EXPECT_EQ("mill", G::partnerMgr->getFriendData("bob")->getWorkPlace());
}

TEST_F(Construction, AnUnknownTypeIsReportedAndSkipped) {
    // Drops earlier reports, so that the comparison below sees just the one from loading.
    village.takeReports();
    EXPECT_FALSE(load("ruin", Building::NOT_BUILT));
    EXPECT_EQ(std::vector<std::string>{"unknown_building_type"}, village.takeReports());
    EXPECT_FALSE(G::getTile(3, 3)->collider);
}
