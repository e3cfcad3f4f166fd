/*
 * Plays the tutorial forward to a named step or to its end, on request with a restart of the game
 * after each step that is left for the first time.
 */
#include <set>

#include "core/G.h"
#include "link/ClientToServer.h"
#include "quests/tutorial/Tutorial.h"
#include "sandbox/driver/Pupil.h"
#include "sandbox/driver/Words.h"

namespace fern::sandbox {

namespace {

// Waits for the link to the server to fall idle before the game goes away, since requests still
// under way could carry the step just reached.
void restart(Playground& playground) {
    playground.playUntil([] { return G::c2s->isIdle(); }, patience);
    Line line("0");
    actionOf("away").run(playground, line);
}

// A restart goes back to the last saved step, so it comes only the first time that a step is left.
void followTutorial(Playground& playground, Line& line) {
    const std::string goal = line.takeWord("a step, or \"end\"");
    // The word is taken from the line only if it is "restarting"; anything else stays there
    // unread.
    const bool restarts = line.peekWord() == "restarting" && !line.takeWord("a word").empty();
    std::set<std::string> left;
    while (!Tutorial::isCompleted() && runningTutorialStep() != goal) {
        const std::string step = runningTutorialStep();
        reachNextTutorialStep(playground);
        // If a restart leads back to the same step, the insertion fails the second time and play
        // goes on. Without the set, such a step would be repeated for ever.
        if (restarts && left.insert(step).second) restart(playground);
    }
    if (goal != "end" && Tutorial::isCompleted()) throw Error("The tutorial has ended without step " + goal + ".");
}

bool isAtStep(Playground&, std::string_view id) {
    if (id == "any") return !runningTutorialStep().empty();
    return id == "end" ? Tutorial::isCompleted() : runningTutorialStep() == id;
}

}  // namespace

extern const Words tutorialWords = {.lines = {{"follow-tutorial", followTutorial}}, .states = {{"step", isAtStep}}};

}  // namespace fern::sandbox
