/*
 * Runs short tutorial chains against a test village and checks which step waits, which requests go
 * out and whether touch input comes back. chainOf turns a JSON fragment into linked step rows, and
 * Tutorial::start takes them together with the saved progress. The running step is then driven by
 * taps, by village time or by the reload signal. Results are read from the requests the village
 * has recorded, so their order and repetition are checked too. The tutorial is reached through
 * static functions and the G globals, so a Lesson must exist before start is called.
 */
#include <gtest/gtest.h>

#include "buildings/plants/Growable.h"
#include "characters/enemies/EnemiesManager.h"
#include "characters/enemies/Enemy.h"
#include "core/G.h"
#include "hud/bottom/MobileBottomPanel.h"
#include "hud/buttons/MobileHudAnimatedButton.h"
#include "hud/MobileGUI.h"
#include "hud/modes/MobileNormalMode.h"
#include "hud/top/MobileTopPanel.h"
#include "link/ClientToServer.h"
#include "media/Layers.h"
#include "platform/io/Formats.h"
#include "quests/QuestManager.h"
#include "quests/tutorial/Tutorial.h"
#include "quests/tutorial/TutorialStep.h"
#include "tests/support/AskedWindows.h"
#include "tests/world/TestObject.h"
#include "world/map/MapBuilder.h"
#include "world/map/Tile.h"

namespace fern {
namespace {

// Steps are [type, arguments, saved]. They are numbered from 2, between a start and an end.
Value chainOf(const std::string& between) {
    // The fragment is pasted into a JSON array, so it needs at least one step and no comma at
    // either end. Two steps in it give ids 1 to 4: the start is 1, the given steps are 2 and 3,
    // the end is 4.
    const Value steps =
        readJson(R"([["start", ["shop"], false], )" + between + R"(, ["tutorial_end", ["stash"], true]])");
    Value rows = Value::list();
    for (const Value& step : steps.items()) {
        const std::size_t id = rows.size() + 1;
        rows.push({{"id", std::to_string(id)},
                   {"step_type", step[0]},
                   {"next_id", id == steps.size() ? "0" : std::to_string(id + 1)},
                   {"active", true},
                   {"save_step", step[2]},
                   {"specific_properties", step[1]}});
    }
    return rows;
}

struct Lesson {
    // Members are built before this body runs, so the village stands before the quest manager is
    // replaced and villageInited goes out.
    Lesson() {
        G::questMgr = make<QuestManager>();
        G::mapBuilder->villageInited.dispatch();
    }

    static std::string step() { return Tutorial::runningStep() ? Tutorial::runningStep()->getId() : "none"; }
    // Reads all requests since the Lesson began, so the text only grows and a step completed twice
    // shows its id twice.
    std::string told() const {
        std::string words;
        for (const Value& request : village.requests()) {
            if (request["action"] == "step_completed") words += request["data"]["id"].toText() + " ";
            if (request["action"] == "fix_progress") words += "fix" + writeJson(request["data"]["new_progress"]) + " ";
        }
        return words;
    }

    TestVillage village{{.content = readJson(R"({"c_enemy": [{"id": "spy", "symbol_id": "spy"}, {"id": "tooltip_spy"}],
                                                "c_growable": [{"id": "grass", "symbol_id": "grass"}],
                                                "c_buildings": [{"id": "barn"}]})"),
                         .playerState = {{"tutorial", Value::list()}}}};
};

// In chainOf these become steps 2, 3 and 4, of which only 2 is saved. The start is unsaved and the
// end, 5, is saved.
const std::string pauses = R"(["drop_wait", [3], true], ["drop_wait", [3], false], ["drop_wait", [3], false])";

TEST(Tutorial, ResumesAfterTheLastSavedStep) {
    // Progress counts up to its last saved step. In the third case 3 is unsaved and 99 is not in
    // the chain, so the list is cut to 1 and 2 and step 3 runs again. With only the unsaved 1
    // nothing remains, and the start is completed once more.
    const struct {
        const char *progress, *step, *told;
    } cases[] = {
        {R"([])", "2", "1 "},
        {R"(["1", "2"])", "3", ""},
        {R"(["1", "2", "3", "99"])", "3", R"(fix["1","2"] )"},
        {R"(["1"])", "2", "fix[] 1 "},
        {R"(["2", "5"])", "none", ""},
    };
    for (const auto& given : cases) {
        SCOPED_TRACE(given.progress);
        Lesson lesson;
        Tutorial::start(readJson(given.progress), chainOf(pauses));
        EXPECT_EQ(given.step, lesson.step());
        EXPECT_EQ(given.told, lesson.told());
        EXPECT_EQ(lesson.step() == "none", Tutorial::isCompleted() && G::questMgr->inited);
    }
}

TEST(Tutorial, FaultyContentChangesNothing) {
    // Indexes count from 0 and ids from 1, so index 4 is the end, step 5. The field is set through
    // a copy because rows is const; this works only while the copy shares its fields with the row
    // in the list.
    const auto changed = [](int index, const char* field, const Value& value) {
        const Value rows = chainOf(pauses);
        Value(rows[index]).set(field, value);
        return rows;
    };
    const std::pair<Value, const char*> cases[] = {
        {changed(0, "active", false), "Either start"},
        {changed(4, "save_step", false), "Last tutorial step"},
        {changed(2, "next_id", "77"), "should end with"},
        {changed(3, "next_id", "2"), "circle"},
        {chainOf(R"(["ingame_expansion", [1], false])"), "type: ingame_expansion"},
        {chainOf(R"(["animation", ["HUD"], false])"), "type: HUD"},
        {chainOf(R"(["animation", [], false])"), "no specific_properties"},
        {chainOf(R"(["give_reward", [["gold", 1]], false])"), "should always have 'save'"},
    };
    // One Lesson serves all cases, so a request or a blocked layer left by any refused start shows
    // in the checks after the loop.
    Lesson lesson;
    for (const auto& [rows, message] : cases) {
        try {
            Tutorial::start(readJson(R"(["1"])"), rows);
            ADD_FAILURE() << message;
        } catch (const Error& error) {
            EXPECT_NE(std::string::npos, std::string(error.what()).find(message)) << error.what();
        }
    }
    EXPECT_EQ("", lesson.told());
    EXPECT_TRUE(G::layers->guiLayer->touchEnabled);
}

TEST(Tutorial, AStepWhoseTargetIsGoneDoesNotHoldThePlayer) {
    Lesson lesson;
    Tutorial::start(Value::list(), chainOf(R"(["ingame", ["Growable", "grass", 1], false],
        ["ingame_build", ["Building", "barn", 1], false], ["animation", ["BUILDING", "barn"], false],
        ["hud_edit_layout", ["accept", 0, 0], false], ["ingame_hud", ["accept"], false], ["hud", ["nothing"], false])"));
    // Six steps between start and end give ids 2 to 7. All eight complete inside start, with no
    // tap and no time passing.
    EXPECT_EQ("1 2 3 4 5 6 7 8 ", lesson.told());
    EXPECT_TRUE(Tutorial::isCompleted());
    EXPECT_TRUE(G::layers->guiLayer->touchEnabled);
}

TEST(Tutorial, OneTapIsForOneStep) {
    Lesson lesson;
    const auto barn = make<TestObject>();
    barn->addToMap(7, 5);
    const auto tap = [&] {
        // Both steps wait for the same barn, so a tap that also reached the step it has just
        // started would complete 3 at once.
        barn->node->dispatch("touchTap");
        lesson.village.pass(0.1);
        return lesson.told();
    };
    Tutorial::start(Value::list(),
                    chainOf(R"(["ingame", ["Barn", "barn", 1], false], ["ingame", ["Barn", "barn", 1], false])"));
    EXPECT_EQ("1 2 ", tap());
    EXPECT_EQ("1 2 3 4 ", tap());
}

TEST(Tutorial, WaitsForATapOnTheTopBarToo) {
    Lesson lesson;
    Tutorial::start(Value::list(), chainOf(R"(["hud", ["top_panel"], false])"));
    EXPECT_EQ("1 ", lesson.told());
    // The bar must stay touchable here because it is itself the target; a step that waits for the
    // shop button turns it off.
    EXPECT_TRUE(G::layers->topBarLayer->touchEnabled);
    G::gui->topPanel->node->dispatch("touchTap");
    EXPECT_EQ("1 2 3 ", lesson.told());
}

TEST(Tutorial, AReloadEndsTheWaitOfItsStep) {
    Lesson lesson;
    Tutorial::start(Value::list(), chainOf(pauses));
    // The first wait ends after 3, so at 3.5 step 3 is running. The 10 that pass after the reload
    // would be enough for both remaining waits, yet no further step may be reported.
    lesson.village.pass(3.5);
    EXPECT_FALSE(G::layers->guiLayer->touchEnabled);
    G::c2s->gameWillReload.dispatch();
    lesson.village.pass(10);
    EXPECT_EQ("1 2 ", lesson.told());
    EXPECT_TRUE(G::layers->guiLayer->touchEnabled);
}

TEST(Tutorial, GivesBackAllThatItHasTakenHoweverItEnds) {
    const Value chain = chainOf(R"(["hud", ["shop"], false])");
    const struct {
        const char *ending, *progress;
        void (*end)();
    } cases[] = {
        {"the last step", "[]",
         [] { G::gui->bottomPanel->normalMode->shopButton->children()[0]->node->dispatch("touchTap"); }},
        {"a reload", "[]", [] { G::c2s->gameWillReload.dispatch(); }},
        {"elsewhere", R"(["1", "3"])", [] {}},
    };
    for (const auto& test : cases) {
        SCOPED_TRACE(test.ending);
        Lesson lesson;
        const auto windows = AskedWindows::install();
        G::tiles[3][3]->setUnfogged();
        const auto grass = Growable::createFromSaved(4, 4, {{"id", "grass"}, {"state", Value::object()}});
        const Point place = G::tiles[3][3]->transformedCenter;
        G::enemiesMgr->deserializeEnemy({{"id", 1}, {"type", "spy"}, {"x", place.x}, {"y", place.y}});
        // Samples one thing of each kind that a step can take away: a plant, an enemy, a button
        // and a layer.
        const auto reach = [&] {
            return std::vector<bool>{grass->node->touchEnabled, G::enemiesMgr->enemies()[0]->getNode()->touchEnabled,
                                     G::gui->bottomPanel->normalMode->stashButton->mouseEnabled(),
                                     G::layers->topBarLayer->touchEnabled};
        };

        Tutorial::start(readJson(test.progress), chain);
        // The third case has the saved end, 3, in its progress, so it is complete at once and
        // nothing may be taken. The other two wait for the shop button, and all four must be out
        // of reach.
        EXPECT_EQ(std::vector<bool>(4, Tutorial::isCompleted()), reach());
        test.end();
        EXPECT_EQ(std::vector<bool>(4, true), reach());
    }
}

}  // namespace
}  // namespace fern
