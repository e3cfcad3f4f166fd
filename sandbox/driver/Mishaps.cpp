#include "sandbox/driver/Mishaps.h"

#include <algorithm>

#include "platform/run/Clock.h"
#include "quests/tutorial/Tutorial.h"
#include "sandbox/driver/Monkey.h"
#include "sandbox/driver/Words.h"

namespace fern::sandbox {

namespace {

using platform::Clock;

// As lines of a script. Between two of them the monkey plays on for a moment.
const std::vector<std::string> mishaps[] = {
    {"server stop", "server start"},
    {"server stop", "lose-context", "server start"},
    {"network off", "background 2", "network on"},
    {"server fail request-lost *"},
    {"server fail answer-lost *"},
    {"server fail answer-late *"},
    {"server fail answer-late *", "server fail answer-late *", "server fail answer-late *"},
    {"server fail answer-late *", "lose-context", "server fail answer-cut *"},
    {"background 1"},
    {"background 20"},
    {"background 3", "server stop", "server start"},
    {"lose-context"},
    {"lose-context", "background 1", "lose-context"},
    {"restart"},
    {"restart", "background 1", "lose-context"},
    {"away 400"},
    {"away 8000"},
    {"away 90000"},
};

void run(Playground& playground, Monkey& monkey, const std::string& text) {
    monkey.tell("suffers " + text);
    Line line(text);
    actionOf(line.takeWord("a word")).run(playground, line);
}

// A reload makes the game agree with the server again, so a difference has to be looked for before it. The tutorial
// goes back to its last saved step by design.
void checkBelongings(Playground& playground, Monkey& monkey) {
    if (!holds(playground, "village") || !Tutorial::isCompleted()) return;
    playground.server().forgetFaults();
    monkey.goHome();
    monkey.settle();
    run(playground, monkey, "restart-same 30");  // as late as a request may have been
}

}  // namespace

void playUnlucky(Playground& playground, Monkey& monkey, double seconds) {
    const auto playOn = [&](double atMost) {
        const double begin = Clock::preciseNow();
        monkey.play(std::min(atMost, seconds));
        seconds -= (Clock::preciseNow() - begin) / 1000;
    };
    while (playOn(double(10 + monkey.below(70))), seconds > 0) {
        if (monkey.below(2) == 0) {
            checkBelongings(playground, monkey);
            playOn(double(5 + monkey.below(20)));
        }
        for (const std::string& line : mishaps[monkey.below(std::size(mishaps))]) {
            if (line.starts_with("away")) playground.server().forgetFaults();  // it waits for the village
            run(playground, monkey, line);
            playOn(0.1 * double(monkey.below(60)));
        }
    }
    playground.server().forgetFaults();
}

}  // namespace fern::sandbox
