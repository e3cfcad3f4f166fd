/*
 * Checks what keeps an object locked and what opens it. A village at level 5 is set up with locks
 * on level, quests and neighbours, and each test asks the unlock manager for the first thing still
 * missing. Levels and quests are then moved on, which must open locks that are already built. The
 * last test takes the single conditions and their grouping apart without the manager.
 */
#include <gtest/gtest.h>

#include "core/content/Content.h"
#include "economy/ExperienceUtil.h"
#include "economy/locks/UnlockComponent.h"
#include "economy/locks/UnlockManager.h"
#include "economy/Player.h"
#include "platform/run/Clock.h"
#include "quests/QuestManager.h"
#include "tests/support/AskedWindows.h"
#include "tests/support/TestVillage.h"

using namespace fern;

namespace {

TestVillage::Given lockedVillage() {
    // Against this player, "past" is met by level 5 and the quest "old", "bought" is open through
    // premium_unlocks despite level 9, and "one_friend" is met by the one neighbour while
    // "two_friends" is not.
    return {.content = readJson(R"({
        "c_locks": [
            {"object_id": "both", "lock_type": "full", "unlock_requirements": [{"type": "level", "param": 6}]},
            {"object_id": "both", "lock_type": "visible", "unlock_requirements": [{"type": "level", "param": 9}]},
            {"object_id": "past", "lock_type": "full",
             "unlock_requirements": [{"type": "level", "param": 3}, {"type": "quest_done", "param": "old"}]},
            {"object_id": "quests", "lock_type": "visible",
             "unlock_requirements": [{"type": "quest_done", "param": "a"}, {"type": "quest_done", "param": "b"}]},
            {"object_id": "bought", "lock_type": "visible", "unlock_requirements": [{"type": "level", "param": 9}]},
            {"object_id": "one_friend", "lock_type": "visible", "unlock_requirements": [{"type": "neighbours", "param": 1}]},
            {"object_id": "two_friends", "lock_type": "visible", "unlock_requirements": [{"type": "neighbours", "param": 2}]}],
        "c_hero_production": [{"id": "bake", "hero": "baker", "required_building": "mill"},
                              {"id": "forge", "hero": "smith", "required_building": "mine"}],
        "c_crops": [{"id": "rye", "required_building": "mill"}], "c_fruit_tree": [{"id": "fig", "required_building": "mine"}]})"),
            .playerState = readJson(R"({
        "characteristics": [{"name": "level", "amount": 5}], "completed_quests": ["old"], "premium_unlocks": ["bought"],
        "neighbours_info": [{"id": "ada"}], "villagers": [{"id": "baker"}]})")};
}

// Gives "open", or the kind of lock followed by the type and value of the missing requirement. The
// building is passed along with the object, as it is not part of the lock rows.
std::string lockOf(const char* id, const char* building = "none") {
    const Value lock = G::unlockMgr->isLocked({{"id", id}, {"required_building", building}});
    return lock.isNothing() ? "open"
                            : lock["lock_type"].toText() + " " + lock["type"].toText() + " " + lock["value"].toText();
}

void reachLevel(int level) {
    // The level has to be stored before the signal goes out, because levelUp carries no number and
    // whoever hears it must look the level up.
    G::player->setCharacteristic("level", level);
    G::xpUtil->levelUp.dispatch();
}

}  // namespace

TEST(Locks, SayWhatIsStillMissing) {
    TestVillage village(lockedVillage());
    for (const char* id : {"past", "bought", "one_friend"}) EXPECT_EQ("open", lockOf(id)) << id;
    EXPECT_EQ("visible neighbours 2", lockOf("two_friends"));
    EXPECT_EQ("visible building mill", lockOf("rye", "mill"));
    // The full lock is named first, before the missing mill and before the visible lock at level
    // 9.
    EXPECT_EQ("full level 6", lockOf("both", "mill"));
    // With two level locks on one object the higher value is given, 9 and not 6. An object without
    // a level requirement yields the text "error", not a number.
    EXPECT_EQ(9, G::unlockMgr->getRequiredStatValue("level", "both").toInt());
    EXPECT_EQ("error", G::unlockMgr->getRequiredStatValue("level", "quests").text());

    reachLevel(6);
    // Level 6 lifts the full lock only, so the visible one now shows through. The premium unlock
    // then opens the object although its level 9 is not reached.
    EXPECT_EQ("visible level 9", lockOf("both"));
    G::unlockMgr->premiumUnlocked("both");
    EXPECT_EQ("open", lockOf("both"));

    G::questMgr->questDone("a");
    // Both quests are needed, and the answer moves on to the one still open.
    EXPECT_EQ("visible quest_done b", lockOf("quests"));
    G::questMgr->questDone("b");
    EXPECT_EQ("open", lockOf("quests"));
}

TEST(Locks, ThatWereOpenAreOpenAfterAReload) {
    TestVillage village(lockedVillage());
    const Value rows = lockedVillage().content["c_locks"];
    village.setTable(Tables::LOCKS, {rows.items().begin(), rows.items().end()});
    // Builds the managers anew over the same player state, with the lock rows put back first from
    // a second copy of the content.
    G::prepareManagers();
    G::unlockMgr->updateQuestLocksAfterInit();
    EXPECT_EQ("open", lockOf("past"));
}

TEST(Locks, ANewBuildingAnnouncesAJobOrElseAPlant) {
    TestVillage village(lockedVillage());
    const auto windows = AskedWindows::install();
    // The mill brings a job for the baker, who lives here, and the job is preferred to the rye.
    // The mine's job needs the smith, who is missing, so its fig tree is announced. The well
    // unlocks nothing and stays silent.
    for (const char* building : {"mill", "mine", "well"}) G::unlockMgr->checkIfBuildingUnlockedSomething(building);
    EXPECT_EQ("HeroProductionUnlockedPopup(bake) BuildingFarmUnlockPopup(fig,c_fruit_tree) ", windows->take());
}

TEST(Locks, ConditionsOfQuests) {
    TestVillage village(lockedVillage());
    // The year is taken from the clock so that the date cases hold in whatever year the test runs.
    // Months count from 0: "1,0" is the first of January, and month 12 runs over into the next
    // year.
    const std::string year = std::to_string(platform::Clock::utcDate(platform::Clock::secondsSince1970()).year);
    const struct {
        const char* type;
        std::string param;
        bool isLocked;
    } cases[] = {
        {"level", "5", false},
        {"level", "10", true},
        {"quest_done", "old", false},
        {"after_date", "1,0," + year, false},
        {"after_date", "1,12," + year, true},  // January of the next year
        {"before_date", "1,12," + year, false},
        {"store", "Other,GooglePlay", false},
        {"store", "Other, GooglePlay", true},
        {"weather", "fine", true},
    };
    // The names of stores are split at the comma and not trimmed, so " GooglePlay" with its blank
    // does not match. A type that is not known, such as weather, counts as locked.
    for (const auto& test : cases)
        EXPECT_EQ(test.isLocked, make<UnlockElement>(Value{{"type", test.type}, {"param", test.param}})->locked())
            << test.type << " " << test.param;

    int opened = 0;
    // The same condition stands here twice on purpose of the count: the signal must come once when
    // the last condition is met, not once for each of them, and not again at level 7.
    const auto all = make<UnlockComponent>(readJson(
        R"([{"type": "level", "param": 6}, {"type": "level", "param": 6}, {"type": "quest_done", "param": "a"}])"));
    all->unlocked.add(unowned([&] { ++opened; }));
    G::questMgr->questDone("a");
    EXPECT_EQ(0, opened);
    reachLevel(6);
    reachLevel(7);
    EXPECT_EQ(1, opened);
}
