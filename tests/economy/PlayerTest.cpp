/*
 * Checks what the player holds and what happens when it changes: resources, experience with its
 * levels, energy, the stash and the name. The tests start from 100 gold and 95 food. They change a
 * holding, then compare what is held, which signals were heard and what was asked of the server.
 */
#include "economy/EnergyUtil.h"
#include "economy/ExperienceUtil.h"
#include "economy/Stash.h"
#include "gui/windows/MobilePopupManager.h"
#include "social/VisitManager.h"
#include "tests/economy/Purse.h"
#include "tests/support/AskedWindows.h"
#include "world/GameState.h"

using namespace fern;

TEST_F(Purse, GainsStopAtTheLimitAndLossesDoNot) {
    struct Case {
        int before, added, after;
    };
    int heard = 0;
    G::player->statusChanged.add(unowned([&](const std::string&, int change) { heard = change; }));
    // Food has a limit of 100. A gain is cut there, but an amount already above it is kept: 120 +
    // 10 stays 120. Losses are not bounded, so 5 - 8 gives -3. Listeners hear the real change, for
    // 95 + 10 that is 5.
    for (const Case& c : {Case{95, 10, 100}, {120, 10, 120}, {120, -30, 90}, {0, 250, 100}, {5, -8, -3}}) {
        G::player->setCharacteristic("food", c.before);
        G::player->add("food", c.added);
        EXPECT_EQ(c.after, held("food"));
        EXPECT_EQ(c.after - c.before, heard);
    }
    // Food stands at -3 after the last case, yet getCharacteristic() answers 0, while the gift of
    // gold below stops at the largest int instead of overflowing.
    EXPECT_EQ(0, G::player->getCharacteristic("food"));
    G::player->add("gold", std::numeric_limits<int>::max());
    EXPECT_EQ(std::numeric_limits<int>::max(), held("gold"));
}

TEST_F(Purse, ACostIsChargedWholeOrNotAtAll) {
    // Entries of one resource are added up before the check, so twice 60 is 120 and too much for
    // 100. In the second cost the food is one short and the gold stays untouched. A cost of 0
    // nails is refused as well.
    for (const char* cost : {R"([["gold", 60], ["gold", 60]])", R"([["gold", 1], ["food", 96]])", R"([["nail", 0]])"}) {
        EXPECT_FALSE(G::player->checkAndCharge(readJson(cost))) << cost;
        EXPECT_EQ(100, held("gold"));
    }
    // Exactly 100 gold in two entries may be spent down to 0.
    EXPECT_TRUE(G::player->checkAndCharge(readJson(R"([["gold", 60], ["food", 5], ["gold", 40]])")));
    EXPECT_EQ(0, held("gold"));
    EXPECT_EQ(90, held("food"));
}

TEST_F(Purse, LevelsComeOneByOneUpToTheLast) {
    AskedWindows::install();
    int levels = 0;
    G::xpUtil->levelUp.add(unowned([&] { ++levels; }));
    G::player->add("xp", 9999);
    EXPECT_EQ(2, levels);
    // Each level is requested on its own, in order, even when one gain passes several. At the last
    // level, 5, the two xp figures meet at 450, however much was gained.
    EXPECT_EQ(R"({"level":4}{"level":5})", asked("request_level_up"));
    EXPECT_EQ(46, held("max_energy"));  // with the 5 that were bought
    EXPECT_TRUE(EnergyUtil::isSpecialPackageActive("feast"));
    EXPECT_EQ(15, held("energy"));
    EXPECT_EQ(450, held("current_level_xp_needed"));
    EXPECT_EQ(450, held("xp_for_next_level"));
}

TEST_F(Purse, WhoCannotPayIsToldAtOnceAlsoWhileWindowsWait) {
    G::stateMgr->activateBuildMode();
    EXPECT_FALSE(G::player->checkAndCharge(readJson(R"([["gold", 1000000]])")));
    // Build mode holds windows back, but this one must not wait, or the refused purchase would go
    // without an answer.
    EXPECT_EQ(PopupEnum::OUT_OF_RESOURCE, G::popwMgr->getCurrentPopupType());
}

TEST_F(Purse, AVisitorGainsLevelsButNoEnergy) {
    AskedWindows::install();
    // Mode and visitee are set before the energy arrives, since they decide how it is taken:
    // max_energy is held as 5, not 35. The gain of 5 is then ignored and the loss of 1 counts, 4 -
    // 1 = 3. The new level adds nothing.
    G::stateMgr->changeState(GameState::FRIEND_VISIT_MODE);
    G::visitMgr->visiteeId = "ada";
    G::energyUtil->setEnergyInfo({{"energy", 4}, {"max_energy", 35}});
    G::player->add("energy", 5);
    G::player->add("energy", -1);
    G::player->add("xp", 100);
    EXPECT_EQ(4, held("level"));
    EXPECT_EQ(3, held("energy"));
    EXPECT_EQ(5, held("max_energy"));

    G::visitMgr->visiteeId.clear();  // as the way home begins
    // The mode is still that of a visit, so the cleared visitee alone makes this energy count as
    // the player's own.
    G::energyUtil->setEnergyInfo({{"energy", 30}, {"max_energy", 35}});
    EXPECT_EQ(35, held("max_energy"));
}

TEST_F(Purse, EnergyIsAskedForOnceWhenItsCountdownEnds) {
    G::energyUtil->setEnergyInfo({{"energy", 1}, {"replenish_time_left", 1}});
    // The second answer replaces the countdown of the first. Were the first still running, a
    // request would show up before 2.8 seconds.
    G::energyUtil->setEnergyInfo({{"energy", 1}, {"replenish_time_left", 3}});
    village.pass(2.8);
    EXPECT_EQ("", asked("request_energy_info"));
    village.pass(8);
    EXPECT_EQ("{}", asked("request_energy_info"));
}

TEST_F(Purse, HoldingsMergeAndLeaveWhenEmpty) {
    const Value bench = readJson(R"({"basic_stash_type": "c_inventory_decorations", "id": "bench"})");
    G::stash->moveToStash(bench);
    G::stash->moveToStash(bench, 2);
    const Ref<StashedObject> holding = G::stash->checkIfSameTypeIsAlreadyStashed(bench);
    EXPECT_EQ("decoration", holding->type);
    EXPECT_EQ(3, holding->count);
    EXPECT_EQ("bench", G::stash->getAnyInStash("c_inventory_decorations", Value::list({"well", "bench"})));

    G::stateMgr->changeState(GameState::PLACE_FROM_STASH_MODE);
    // Taking more than is there stops at 0. The empty holding leaves the stash and ends the mode
    // of placing from it, as nothing is left to place.
    holding->addToCount(-5);
    EXPECT_EQ(0, holding->count);
    EXPECT_TRUE(G::stash->getStashedObjectsListByType("c_inventory_decorations").empty());
    EXPECT_TRUE(G::stateMgr->isInNormalMode());
}

TEST_F(Purse, GiftsCanBeUsedAndSpendingThemEndsNoMode) {
    G::stash->stashWorldObjectGift({{"table", "c_buildings"}, {"param", "mill"}});
    EXPECT_EQ(1, G::stash->getInStashCount("c_inventory_buildings", "mill"));

    G::stash->addToStashGifts("food", "c_resources");
    G::stateMgr->changeState(GameState::PLANT_FROM_STASH_MODE);
    // Spending the resource uses up the gift of the same id. Unlike an emptied holding in the test
    // above, this leaves the current mode as it is.
    G::player->add("food", -5);
    EXPECT_FALSE(G::stash->isInStash("c_inventory_gifts", "food"));
    EXPECT_TRUE(G::stateMgr->isInPlantFromStashMode());
}

TEST_F(Purse, ANameOfBlanksIsNoName) {
    // Blanks are trimmed at both ends and kept inside. A name of blanks only is still sent, as an
    // empty one.
    for (const char* typed : {" Jo Ann ", "   "}) G::player->changePlayerNick(typed);
    EXPECT_EQ(R"({"nick":"Jo Ann"}{"nick":""})", asked("set_nick"));
}
