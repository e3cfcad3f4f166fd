/*
 * Plays a small chain of quests from a tap or a progress report to its end and checks what
 * follows. A finished quest unlocks those that name it in a quest_done lock, triggers open
 * windows, send enemies or start a chapter, and milestones are met through locks of the same kind.
 * Requests and windows are compared as whole strings, so a changed order fails just as a missing
 * step does.
 */
#include <gtest/gtest.h>

#include "core/content/Content.h"
#include "economy/Player.h"
#include "gui/widgets/GUIImage.h"
#include "hud/quests/AbstractNotification.h"
#include "link/ClientToServer.h"
#include "quests/chapters/ChapterProgress.h"
#include "quests/Quest.h"
#include "quests/QuestManager.h"
#include "quests/requirements/QuestRequirementDispatcher.h"
#include "social/VisitManager.h"
#include "tests/support/AskedWindows.h"
#include "tests/support/TestVillage.h"
#include "world/GameState.h"

using namespace fern;

namespace {

// Story opens weeds and wait, weeds opens logs, logs opens door. The trigger rats fires with weeds
// but ends with the start of logs, so it is deleted only after logs has begun. Chapter two has a
// single milestone without locks and is over at once; chapter three stops at 1 of 8, as e asks for
// level 99.
constexpr const char* content = R"({
    "c_friend_slots": [{"id": "slot"}],
    "c_resources": [{"id": "heart", "type": "basic"}],
    "c_quest": [
        {"id": "story", "start_triggers": [{"id": "tell", "type": "start_plotline", "finish_conditions": ["end", "_"]}]},
        {"id": "weeds", "locks": [{"type": "quest_done", "param": "story"}],
         "requirements": [{"type": "clean_territory", "object": "grass", "amount": 2}],
         "start_triggers": [{"id": "rats", "type": "spawn_enemies", "value": ["rat", 2], "finish_conditions": ["start", "logs"]}],
         "complete_triggers": [{"id": "open", "type": "start_chapter", "value": "one", "finish_conditions": ["end", "_"]}]},
        {"id": "wait", "locks": [{"type": "quest_done", "param": "story"}],
         "requirements": [{"type": "time_passed", "object": "INACTIVE", "amount": 600}]},
        {"id": "logs", "locks": [{"type": "quest_done", "param": "weeds"}],
         "requirements": [{"type": "get_resource", "object": "wood", "amount": 5}]},
        {"id": "door", "quest_giver_img": "1", "locks": [{"type": "quest_done", "param": "logs"}]}],
    "c_chapter": [
        {"id": "one", "chapter_number": 1, "milestones": ["a", "b"], "next_chapter_id": "two"},
        {"id": "two", "chapter_number": 2, "milestones": ["c"], "next_chapter_id": "three"},
        {"id": "three", "chapter_number": 3, "milestones": ["d", "e", "e", "e", "e", "e", "e", "e"], "next_chapter_id": "none"}],
    "c_milestone": [
        {"id": "a", "locks": [{"type": "quest_done", "param": "weeds"}]},
        {"id": "b", "locks": [{"type": "quest_done", "param": "logs"}]},
        {"id": "c", "locks": []}, {"id": "d", "locks": []}, {"id": "e", "locks": [{"type": "level", "param": 99}]}]})";

struct Quests : testing::Test {
    // Starts the quests anew from these members of the player state.
    void begin(const char* state) {
        // The old manager goes before the dispatcher is replaced, and the new one is made when
        // dispatcher and player state are ready, since init restores the quests from that state.
        // Members the argument does not name keep their values.
        G::questMgr = nullptr;
        G::questReqDispatcher = make<QuestRequirementDispatcher>();
        const Value members = readJson(state);
        for (const auto [name, value] : members.members()) G::playerState.set(name, value);
        G::questMgr = make<QuestManager>();
        G::questMgr->init();
    }
    // Since the last call, each with its first argument; of a chapter also the count.
    std::string requests() {
        std::string words;
        // The position is kept in the fixture, and requests of other types are skipped but still
        // passed. With the count appended, one1 reads as chapter one with 1 milestone. The first
        // member of data is read without asking, so a quest request needs at least one.
        for (; seen < village.requests().size(); ++seen) {
            const Value& request = village.requests()[seen];
            if (request["type"] != "quest") continue;
            words += request["action"].toText() + ":" + (*request["data"].members().begin()).value.toText() +
                     request["data"]["milestoneNo"].toText() + " ";
        }
        return words;
    }
    static void tap(const char* questId) {
        // The Ref holds the node through the dispatch, because the tap may finish the quest that
        // owns the notification.
        Ref(G::questMgr->getQuest(questId)->questNotification->frame->node)->dispatch("touchTap");
    }

    TestVillage village{{.content = readJson(content)}};
    Ref<AskedWindows> windows = AskedWindows::install();
    std::size_t seen = 0;
};

}  // namespace

TEST_F(Quests, LeadFromAStoryThroughAChapter) {
    tap("story");
    EXPECT_EQ("finish_quest:story delete_trigger:tell start_quest:weeds spawn_enemies:rat start_quest:wait ",
              requests());
    tap("wait");
    EXPECT_EQ("DialogPopup(story,c_dialogs,true) QuestWindow(weeds) QuestAwaitPopup(wait) ", windows->take());
    // The quest wait is active too, but it only needs time to pass and is not listed as a regular
    // quest.
    EXPECT_EQ(std::vector<std::string>{"weeds"}, G::questMgr->getRegularQuestsIdentifiers());

    // Two grass meet weeds in one report. Its end trigger starts chapter one at 0, and since
    // milestone a needs just weeds, the count goes on to 1 straight away.
    G::questReqDispatcher->update("clean_territory", "grass", 2);
    EXPECT_EQ("set_chapter_progress:one0 finish_quest:weeds start_quest:logs delete_trigger:rats delete_trigger:open "
              "set_chapter_progress:one1 ",
              requests());
    EXPECT_EQ("QuestCompletedWindow(weeds) ChapterWindow() ChapterWindow(a) ", windows->take());

    // The second chapter is over as it begins: the server must be left with the third.
    G::player->setCharacteristic("heart", 5);
    G::questMgr->skipReqWithHearts("logs", *G::questMgr->getQuest("logs")->getProgress()[0], 3);
    EXPECT_EQ("skip_resource_req_with_hearts:logs^3^wood finish_quest:logs start_quest:door set_chapter_progress:one2 "
              "set_chapter_progress:two1 set_chapter_progress:three1 set_chapter_progress:three1 ",
              requests());
    EXPECT_EQ("QuestCompletedWindow(logs) ChapterWindow(b) ChapterWindow(c) ChapterWindow(d) ChapterWindow() ",
              windows->take());
    EXPECT_EQ(2, village.amountOf("heart"));
    // One milestone of eight is 12.5 percent, shown as 13. Chapter one is complete because the
    // player is already in chapter three, and a chapter without milestones gives 100 percent.
    EXPECT_EQ(13, ChapterProgress(G::questMgr->chapterInfo()).percent());
    EXPECT_TRUE(ChapterProgress(G::cnt->getData(Tables::CHAPTER, "one")).isComplete());
    EXPECT_EQ(100, ChapterProgress({{"chapter_number", 4}}).percent());
}

TEST_F(Quests, AreRestoredWithoutStartingAnythingAgain) {
    // The count in a status is what is still missing: 1 left of 2 grass shows as 1/2. The trigger
    // open is already active, so restoring it must not start the chapter over or show its window.
    begin(R"({"completed_quests": ["story", "wait"], "chapter_info": {"id": "one", "milestoneCount": 1},
              "active_triggers": [{"id": "open", "type": "start_chapter", "value": "one", "finish_conditions": ["end", "door"]}],
              "active_quests": [{"id": "weeds", "status": [{"type": "clean_territory", "object": "grass", "count": 1}]}]})");
    EXPECT_EQ("", requests());
    EXPECT_EQ("", windows->take());
    EXPECT_EQ("1/2", G::questMgr->getQuest("weeds")->getProgress()[0]->getProgressText());
    EXPECT_EQ(1, G::questMgr->milestonesCount());
}

// A count of 0 means that nothing is missing, so logs ends within init. That unlocks door, which
// has no requirements and ends in the same pass.
TEST_F(Quests, ThatAreMetEndAtTheStart) {
    begin(R"({"completed_quests": ["story", "wait", "weeds"],
              "active_quests": [{"id": "logs", "status": [{"type": "get_resource", "object": "wood", "count": 0}]}]})");
    EXPECT_EQ("finish_quest:logs start_quest:door finish_quest:door ", requests());
    EXPECT_EQ(0, G::questMgr->noOfActiveQuests());
}

TEST_F(Quests, ReportAndSkipWhatTheContentLacks) {
    begin(R"({"completed_quests": ["story", "wait", "weeds", "logs", "door"], "active_quests": [{"id": "gone"}],
              "chapter_info": {"id": "lost", "milestoneCount": 3},
              "active_triggers": [{"id": "x", "type": "clean", "finish_conditions": ["end", "door"]},
                                  {"id": "y", "type": "start_chapter", "value": "one"}]})");
    // The missing tuples are the quest gone and the chapter lost. The trigger y has no finish
    // conditions and x has an unknown type. The lost chapter falls back to none.
    EXPECT_EQ((std::vector<std::string>{"missing_tuple", "missing_tuple", "endlessTrigger", "unknownTriggerType"}),
              village.takeReports());
    EXPECT_EQ("none", G::questMgr->currentChapterId());
    EXPECT_EQ(0, G::questMgr->noOfActiveQuests());
}

// The last grass is reported during a visit to a friend, and the windows come there and then,
// without waiting for the return.
TEST_F(Quests, AreCelebratedWhereTheyEnd) {
    tap("story");
    windows->take();
    G::stateMgr->changeState(GameState::FRIEND_VISIT_MODE);
    G::questReqDispatcher->update("clean_territory", "grass", 2);
    EXPECT_EQ("QuestCompletedWindow(weeds) ChapterWindow() ChapterWindow(a) ", windows->take());
}

// Enemies triggered during a visit are held back until returnedHome. The second dispatch shows
// that they are sent once and not again at each return.
TEST_F(Quests, SendTheirEnemiesOnlyToThePlayersOwnVillage) {
    G::stateMgr->changeState(GameState::FRIEND_VISIT_MODE);
    G::triggerMgr->applyTrigger("spawn_enemies", Value::list({"rat", 2}));
    EXPECT_EQ("", requests());
    G::stateMgr->leaveVillage();
    G::visitMgr->returnedHome.dispatch();
    G::visitMgr->returnedHome.dispatch();
    EXPECT_EQ("spawn_enemies:rat ", requests());
}
