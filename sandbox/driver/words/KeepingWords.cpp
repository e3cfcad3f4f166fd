/*
 * Gives scripts words to leave the game, come back, and check that nothing was lost. One table
 * lists what may still change the belongings; the "idle" state and the wait before a restart both
 * read it through activityOf, so they agree on what rest means. A restart check waits for rest,
 * notes the belongings, reopens the game, waits for open requests and reports the differences as
 * one error.
 */
#include <algorithm>

#include "characters/heroes/VillageDude.h"
#include "characters/heroes/VillagePeopleManager.h"
#include "core/G.h"
#include "economy/drops/DropManager.h"
#include "link/ClientToServer.h"
#include "platform/run/Clock.h"
#include "sandbox/driver/Belongings.h"
#include "sandbox/driver/Words.h"
#include "social/VisitManager.h"
#include "social/visits/VisitMacro.h"
#include "world/tasks/CommandList.h"
#include "world/tasks/QueueManager.h"

namespace fern::sandbox {

namespace {

// Asking has an effect: while a request is open, each check gives the server time.
bool isAnswerDue(Playground&) {
    if (G::c2s->isIdle()) return false;
    giveServerTime();
    return true;
}

// What may still change the player's belongings. A feature that works by itself for a while adds its line.
struct Activity {
    const char* name;
    bool (*isUnderWay)(Playground& playground);
};
// The first row under way ends the search, so "loading" must stay on top: the rows below it reach
// into the game's managers.
const Activity activities[] = {
    {"loading", [](Playground& playground) { return !holds(playground, "village"); }},
    {"a journey", [](Playground&) { return G::visitMgr->loadingVillage; }},
    {"a friend's help",
     [](Playground&) {
         return std::ranges::any_of(G::visitMgr->sortedMacros, [](const auto& macro) { return macro->isPlaying(); });
     }},
    {"work", [](Playground&) { return !G::queueMgr->isIdle(); }},
    {"a drop (they wait while a window is open)", [](Playground&) { return !G::dropMgr->isIdle(); }},
    {"a request", isAnswerDue},
    {"a message of the server", [](Playground& playground) { return playground.server().hasPushes(); }},
};

const Activity* activityOf(Playground& playground) {
    for (const Activity& activity : activities)
        if (activity.isUnderWay(playground)) return &activity;
    return nullptr;
}

void playUntilIdle(Playground& playground) {
    if (!playground.playUntil([&] { return !activityOf(playground); }, patience))
        throw Error("The game does not come to rest: " + std::string(activityOf(playground)->name) + " is under way.");
}

void stayAway(Playground& playground, double seconds) {
    playground.closeGame();
    // The clock moves while the game is closed, and in milliseconds: 2.5 seconds become 2500.
    platform::Clock::advance(seconds * 1000);
    playground.openGame();
    if (!playground.playUntil([&] { return holds(playground, "village"); }, patience))
        throw Error("The village did not come back.");
}

void restartSame(Playground& playground, Line& line) {
    const int delay = int(line.takeNumberOr(0));
    // Rest comes first, or work that ends during the restart would show up as a difference.
    playUntilIdle(playground);
    const Belongings before = Belongings::ofThePlayer();
    stayAway(playground, 0);
    playground.playUntil([] { return G::c2s->isIdle(); }, patience);

    std::string report;
    for (const std::string& difference : before.differencesTo(Belongings::ofThePlayer(), delay))
        report += "\n  " + difference;
    if (!report.empty()) throw Error("The restart has changed what the player has:" + report);
}

bool hasWorkers(Playground&, std::string_view count) {
    // Each negated flag adds 0 or 1: the player and two villagers at work make 3, which matches
    // only the text "3".
    int atWork = !G::queueMgr->playersCommandList->isNotBusy();
    for (const Ref<VillageDude>& villager : G::vllgrsMgr->villagers) atWork += !villager->commandList->isNotBusy();
    return std::to_string(atWork) == count;
}

}  // namespace

extern const Words keepingWords = {
    .lines =
        {
            {"away", [](Playground& playground, Line& line) { stayAway(playground, line.takeNumber("the seconds")); }},
            {"restart-same", restartSame},
        },
    .states =
        {
            {"workers", hasWorkers},
            {"idle", [](Playground& playground, std::string_view) { return !activityOf(playground); }},
        },
};

}  // namespace fern::sandbox
