/*
 * Checks how happiness decides the number of buildings allowed and when a window announces more of
 * them. Each village is built from a number of huts, and happiness is then moved through the
 * building manager. The results are read back as one line of text, together with the windows that
 * were asked for. Further tests cover the start of the village and a visit to a friend, where
 * changes must not count.
 */
#include <gtest/gtest.h>

#include "buildings/Building.h"
#include "economy/village/BuildingManager.h"
#include "quests/requirements/QuestRequirementDispatcher.h"
#include "tests/support/AskedWindows.h"
#include "tests/support/TestVillage.h"
#include "world/GameState.h"
#include "world/WorldObjectKind.h"

using namespace fern;

namespace {

// Puts a hut on the first cells of a row of seven, so huts may be 0 to 7. The happiness rows are
// not in order of their intervals, and the expected results do not depend on that order.
TestVillage::Given villageOf(int huts) {
    Value map = Value::list();
    for (int i = 1; i <= 7; ++i) {
        Value objects = Value::list();
        if (i <= huts) objects.push({{"type", "building"}, {"id", "hut"}, {"state", {{"state_id", "idle"}}}});
        map.push({{"key", Value::list({i, 1})}, {"value", {{"objects", objects}}}});
    }
    return {.content = readJson(R"({
        "c_happiness": [{"allowed_buildings": 8, "interval": [10, 24]}, {"allowed_buildings": 5, "interval": [0, 9]},
                        {"allowed_buildings": 10, "interval": [25, 99]}],
        "c_buildings": [{"id": "hut", "symbol_id": "hut", "building_type": "c_crafting_building"}], "c_object_mask": [{"object_id": "hut", "mask": [[2]]}]})"),
            .playerState = {{"game_map", map}}};
}

// Removing a decoration worth -by adds by, so one call serves for gains and losses.
void changeHappiness(int by) { G::bldgMgr->decorationRemoved(-by); }

std::string board() {
    return G::bldgMgr->getAllowedBuiltStats() + " " + std::to_string(G::bldgMgr->happinessLowerBound) + "-" +
           std::to_string(G::bldgMgr->happinessUpperBound);
}

}  // namespace

// The number in the window is the new allowance less the old one, or less the huts if these are
// more: 8 - 5 = 3, but 8 - 6 = 2 with six huts. With no room left to build, the upper bound reads
// 10, the start of the next level, instead of 9.
TEST(Happiness, AnnouncesOnlyWhatMayBeBuiltInAddition) {
    const struct {
        int huts, gain;  // from a happiness of 7
        const char *before, *after, *window;
    } cases[] = {
        {5, 4, "5/5 0-10", "5/8 10-24", "HappinessLevelUpPopup(3) "},
        {3, 4, "3/5 0-9", "3/8 10-24", "HappinessLevelUpPopup(3) "},
        {3, 2, "3/5 0-9", "3/5 0-9", ""},
        {3, 20, "3/5 0-9", "3/10 25-99", "HappinessLevelUpPopup(5) "},
        {6, 4, "6/5 0-10", "6/8 10-24", "HappinessLevelUpPopup(2) "},
    };
    for (const auto& test : cases) {
        TestVillage village(villageOf(test.huts));
        const auto windows = AskedWindows::install();
        changeHappiness(7);
        EXPECT_EQ(test.before, board());
        changeHappiness(test.gain);
        EXPECT_EQ(test.after, board());
        changeHappiness(-test.gain);
        EXPECT_EQ(test.before, board());
        // Taken after happiness has fallen again, so this also shows that the way down opens no
        // window.
        EXPECT_EQ(test.window, windows->take());
    }
}

TEST(Happiness, IsGainedOnlyOnceTheVillageStands) {
    TestVillage village;
    int gained = 0;
    G::questReqDispatcher->registerFunctionOnDispatch(
        "get_resource", unowned([&](const std::string&, int amount) { gained += amount; }));
    G::bldgMgr->setListenForUpdates();
    // These 7 are held but not reported as a gain, because setCheckForLevelUp() has not been
    // called yet. The total is 9, the gain heard is 2.
    changeHappiness(7);
    G::bldgMgr->setCheckForLevelUp();
    changeHappiness(2);
    EXPECT_EQ(2, gained);
    EXPECT_EQ(9, village.amountOf("happiness_proper"));
}

TEST(Happiness, IsNotChangedByAFriendsVillage) {
    TestVillage village(villageOf(2));
    G::stateMgr->changeState(GameState::FRIEND_VISIT_MODE);
    G::bldgMgr->setListenForUpdates();
    WorldObjectKind::find("building")->createFromSaved(7, 1, {{"id", "hut"}, {"state", {{"state_id", "idle"}}}});
    // Neither the new hut nor the 50 counts: the board still shows the 2 huts and the first level.
    changeHappiness(50);
    EXPECT_EQ("2/5 0-9", board());
}
