// Achievements and collections.
#include <gtest/gtest.h>

#include "core/G.h"
#include "core/time/TimeManager.h"
#include "economy/achievements/Achievement.h"
#include "economy/achievements/AchievementManager.h"
#include "economy/collections/CollectionsManager.h"
#include "economy/Player.h"
#include "platform/io/Formats.h"
#include "quests/requirements/QuestRequirementDispatcher.h"
#include "tests/support/TestVillage.h"
#include "world/GameState.h"
#include "world/map/BuildingsUtil.h"
#include "world/map/MapBuilder.h"

using namespace fern;

namespace {

// Keeps one village for achievements and collections. Neither manager is started by the fixture
// itself: a test first calls buildAchievements() or beginCollections() with the saved rows it
// wants.
struct Goals : testing::Test {
    void buildAchievements(const char* active) {
        // The saved rows have to be in the player state before init(), and the signal that the
        // village stands comes last, since a lock such as finish_building is also met by what is
        // already on the map.
        G::playerState.set("active_achievements", readJson(active));
        G::achvMgr->init();
        G::mapBuilder->villageInited.dispatch();
    }
    static std::string achievements() {
        std::string words;
        for (const auto& achievement : G::achvMgr->achievements())
            words += achievement->achievementId + std::to_string(int(achievement->getProgressData().percent)) + " ";
        return words;
    }
    // Since the last call, each with its first argument.
    std::string requests(std::string_view group) {
        std::string words;
        // The counter also moves past requests of other groups. Asking for "achievement" therefore
        // gives up the "player" requests made before that call; they cannot be read later.
        for (; seen < village.requests().size(); ++seen)
            if (const Value& request = village.requests()[seen]; request["type"] == group)
                words += request["action"].toText() + writeJson((*request["data"].members().begin()).value) + " ";
        return words;
    }
    void beginCollections(const char* inProgress) {
        // The clock is set before the manager exists, because completion is judged by
        // trading_start_time plus completion_time against it: 800 + 100 is over at 1000.
        G::timeMgr->init(1000);
        G::playerState.set("collections_in_progress", readJson(inProgress));
        G::collectionsManager = make<CollectionsManager>();
        // The listener is added before checking begins, as a collection that is already due is
        // reported during setMarketAndInitChecking().
        G::collectionsManager->collectionCompleted.add(
            unowned([this](const std::string& id) { completed += id + " "; }));
        G::collectionsManager->setMarketAndInitChecking(*G::bldgsUtil->getBuilding("market"));
    }

    // The group "ladder" opens one achievement after another, while "all" has progress_all and
    // opens x and y together. The object INACTIVE matches whatever is harvested or caught, wheat
    // and carp alike.
    TestVillage village{{.content = readJson(R"({
        "c_achievement_group": [{"id": "ladder", "achievements": ["a", "b", "c"]},
                                {"id": "all", "achievements": ["x", "y"], "progress_all": true}],
        "c_achievement": [
            {"id": "a", "lock": [{"type": "harvest_crop", "object": "INACTIVE", "amount": 10}]},
            {"id": "b", "lock": [{"type": "finish_building", "object": "market", "amount": 1}]},
            {"id": "c", "lock": [{"type": "catch_fish", "object": "INACTIVE", "amount": 2},
                                 {"type": "harvest_crop", "object": "INACTIVE", "amount": 2}]},
            {"id": "x", "lock": [{"type": "water_tree", "object": "INACTIVE", "amount": 1}]},
            {"id": "y", "lock": [{"type": "water_tree", "object": "INACTIVE", "amount": 4}]}],
        "c_resources": [{"id": "shell", "type": "collection"}, {"id": "sand", "type": "collection"}],
        "c_collection": [{"id": "beach", "elements": ["shell", "sand"], "completion_time": 100},
                         {"id": "attic", "completion_time": 10}],
        "c_buildings": [{"id": "market", "symbol_id": "market"}], "c_object_mask": [{"object_id": "market", "mask": [[2]]}]})"),
                         .playerState = readJson(R"({"game_map": [
        {"key": [3, 3], "value": {"objects": [{"type": "building", "id": "market", "state": {"state_id": "idle"}}]}}]})")}};
    std::size_t seen = 0;
    std::string completed;
};

}  // namespace

TEST_F(Goals, AchievementsOpenWhenTheOneBeforeIsMet) {
    // The saved count is what remains, not what was done: 4 left of 10 gives 60 percent. The group
    // "ladder" has a saved row, so only "all" is registered as new.
    buildAchievements(R"([{"id": "a", "status": [{"type": "harvest_crop", "object": "INACTIVE", "count": 4}]}])");
    EXPECT_EQ("a60 x0 y0 ", achievements());
    EXPECT_EQ(R"(register_new_achievement_group["all"] )", requests("achievement"));

    // The last 4 crops finish a, which opens b. The market already stands, so b is done at once
    // and c opens. The same harvest is not counted for c.
    G::questReqDispatcher->update("harvest_crop", "wheat", 4);
    EXPECT_EQ(R"(achievement_done"a" achievement_done"b" )", requests("achievement"));
    // Progress is capped for each lock: 2 of the 9 fish fill the first half of c, its harvest
    // stays at 0 of 2, and the whole is 50 percent.
    G::questReqDispatcher->update("catch_fish", "carp", 9);  // which makes up for no harvest
    EXPECT_EQ("a100 x0 y0 b100 c50 ", achievements());
    EXPECT_EQ(2, G::achvMgr->getAmountOfRewards());

    G::achvMgr->claimAchievementRewards("a");
    // A second claim sends nothing, since a left the list with the first one.
    G::achvMgr->claimAchievementRewards("a");
    EXPECT_EQ(R"(claim_achievement_rewards"a" )", requests("achievement"));
    EXPECT_EQ("x0 y0 b100 c50 ", achievements());
}

TEST_F(Goals, AchievementsThatWereMetBeforeAreNotAnnouncedAgain) {
    // An empty status means that nothing remains, so a and x come back as met and are not
    // announced. For b the saved count is still 1, but the standing market meets it on loading,
    // which is why b alone is announced and c opens at 0.
    buildAchievements(R"([{"id": "a", "status": []}, {"id": "x", "status": []},
                          {"id": "b", "status": [{"type": "finish_building", "object": "market", "count": 1}]}])");
    EXPECT_EQ("a100 b100 c0 x100 ", achievements());
    EXPECT_EQ(R"(achievement_done"b" )", requests("achievement"));
    EXPECT_EQ(R"(["a","b","x"])", writeJson(G::playerState["done_achievements"]));
}

TEST_F(Goals, CollectionsComeHomeOneAtATime) {
    // At 1000 the three are over since 900, 860 and 910. The one that ended first is reported
    // first: attic from 850, then beach, and the second attic has to wait its turn.
    beginCollections(R"([{"id": "beach", "trading_start_time": 800}, {"id": "attic", "trading_start_time": 850},
                         {"id": "attic", "trading_start_time": 900}])");
    EXPECT_EQ("attic ", completed);
    village.pass(5);
    EXPECT_EQ("attic beach ", completed);

    G::collectionsManager->startCompletedCollectionChecking();
    // During a visit nothing comes home, even though the checking was started and the collection
    // is long due. A little over a second after the return it is there.
    G::stateMgr->changeState(GameState::FRIEND_VISIT_MODE);
    village.pass(2);
    EXPECT_EQ("attic beach ", completed);
    G::stateMgr->leaveVillage();
    village.pass(1.1);
    // Both rounds of attic are counted under the one id.
    EXPECT_EQ(2, G::collectionsManager->getPlayersSetStatistics("attic")["count"].toInt());
}

TEST_F(Goals, ACollectionIsTradedInHurriedAndCollected) {
    beginCollections("[]");
    G::player->setCharacteristic("shell", 2);
    EXPECT_EQ(-1, village.gainOf("shell", [] { G::collectionsManager->tradeInCollection("beach"); }));
    G::collectionsManager->addCollectionInProgress({{"id", "beach"}, {"trading_start_time", 1000}});
    // The end is worked out from the content: started at 1000 with a completion_time of 100.
    EXPECT_EQ(1100, G::collectionsManager->getCollectionFirstToComplete()["end_time"].toInt());

    G::collectionsManager->collectionSpeededUp("beach");
    EXPECT_EQ(R"(trade_in_collection"beach" complete_collections["beach"] )", requests("player"));
    // The count is 1 only after this call, so speeding up has not counted the collection by
    // itself.
    G::collectionsManager->updateCollectionCounter("beach");
    EXPECT_EQ(R"([{"id":"beach","count":1}])", writeJson(G::playerState["collections_counters"]));
}
