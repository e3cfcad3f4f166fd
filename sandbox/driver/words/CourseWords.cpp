/*
 * Holds the words that steer a script: waiting for a state, demanding or forbidding it, trying a
 * line that may fail, and comparing figures over time. A failed demand is thrown as an Error and
 * so ends the line that made it. The figures kept by "note" live in the playground, where "same"
 * and "no-more" find them later.
 */
#include <iostream>

#include "platform/base/Utf.h"
#include "platform/device/Device.h"
#include "sandbox/driver/Words.h"

namespace fern::sandbox {

namespace {

using platform::Device;

void until(Playground& playground, Line& line) {
    const std::string state = line.takeWord("a state");
    const double seconds = line.takeNumberOr(patience);
    // The state is asked again while game time passes, for 60 seconds unless the line names
    // another limit.
    if (playground.playUntil([&] { return holds(playground, state); }, seconds)) return;
    std::string reason = "\"" + state + "\" did not come true.";
    if (Device::instance().isDialogOpen()) reason += " A dialog is open: " + Device::instance().dialogText();
    throw Error(reason);
}

// "A", or "A or B"
void expect(Playground& playground, Line& line) {
    const std::string states = line.takeRest("a state");
    // One true state is enough, and those after it are not asked. An unknown state throws only
    // when its turn comes.
    for (const std::string& state : split(states, " or "))
        if (holds(playground, state)) return;
    throw Error("\"" + states + "\" is not true.");
}

void refuse(Playground& playground, Line& line) {
    const std::string state = line.takeWord("a state");
    if (holds(playground, state)) throw Error("\"" + state + "\" is true.");
}

// A player who cannot do it does something else.
void attempt(Playground& playground, Line& line) {
    const std::string text = line.takeRest("a line");
    Line deed(text);
    try {
        actionOf(deed.takeWord("a word")).run(playground, deed);
    } catch (const Complaint&) {
        // This handler must stay ahead of the general one, which would swallow the complaint along
        // with the ordinary failures of a line.
        throw;
    } catch (const std::exception&) {
    }
}

void wait(Playground& playground, Line& line) { playground.play(line.takeNumber("the seconds")); }

void shot(Playground& playground, Line& line) { playground.album().addPicture(playground, line.takeRest("a file")); }

bool isFlawless(Playground& playground, std::string_view) { return playground.album().flaws() == 0; }

void print(Playground& playground, Line& line) {
    std::cout << describe(playground, line.takeWord("a figure")) << std::endl;
}

void note(Playground& playground, Line& line) {
    const std::string figure = line.takeWord("a figure");
    // Noting a figure again replaces the earlier value, so growth counts from the latest note.
    playground.noted[figure] = measure(playground, figure);
}

double growthOf(Playground& playground, std::string_view figure) {
    const auto noted = playground.noted.find(std::string(figure));
    if (noted == playground.noted.end()) throw Error("\"" + std::string(figure) + "\" was not noted.");
    // Noted at 120 and now 118, a figure has grown by -2: "no-more" holds and "same" does not,
    // since that asks for exact equality.
    return measure(playground, figure) - noted->second;
}

bool isSame(Playground& playground, std::string_view figure) { return growthOf(playground, figure) == 0; }
bool isNoMore(Playground& playground, std::string_view figure) { return growthOf(playground, figure) <= 0; }

void allow(Playground& playground, Line& line) { playground.allow(line.takeRest("a piece of a complaint")); }

void restart(Playground& playground, Line&) {
    playground.closeGame();
    playground.openGame();
}

}  // namespace

extern const Words courseWords = {
    .lines =
        {
            {"until", until},
            {"expect", expect},
            {"refuse", refuse},
            {"attempt", attempt},
            {"wait", wait},
            {"shot", shot},
            {"print", print},
            {"note", note},
            {"allow", allow},
            {"restart", restart},
        },
    .states = {{"same", isSame}, {"no-more", isNoMore}, {"flawless", isFlawless}},
};

}  // namespace fern::sandbox
