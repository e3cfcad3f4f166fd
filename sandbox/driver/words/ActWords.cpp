#include "core/G.h"
#include "core/time/TimeManager.h"
#include "platform/base/Utf.h"
#include "platform/io/Formats.h"
#include "sandbox/driver/Belongings.h"
#include "sandbox/driver/Words.h"
#include "sandbox/server/WholeFile.h"

// Whatever a player does happens whole or not at all. One run rehearses an act, and others break it off.
namespace fern::sandbox {

namespace {

constexpr const char* beginning = "beginning of the act";

void playToTheEnd(Playground& playground, const std::string& act) {
    playLines(playground, act + "; monkey 1 0; settle");
}

void rehearse(Playground& playground, Line& line) {
    const std::string file = line.takeWord("a file"), act = line.takeRest("the lines of an act");
    const Belongings before = Belongings::ofThePlayer();
    const int earlier = playground.server().requestCount();
    playToTheEnd(playground, act);
    const int requests = playground.server().requestCount() - earlier;
    if (requests == 0) throw Error("This act sends no request.");
    replaceWholeFile(file, writeJson({{"requests", requests},
                                      {"before", before.toValue()},
                                      {"after", Belongings::ofThePlayer().toValue()}}));
}

// No exception of the standard's, so that no line takes it for a failure of its own.
struct Interruption {};

void interrupt(Playground& playground, Line& line) {
    const std::string act = line.takeRest("the lines of an act");
    playground.noted[beginning] = double(G::timeMgr->getCurrentTime());
    playground.afterFrame = [&] {
        if (!playground.server().hasFaults()) throw Interruption();
    };
    try {
        playToTheEnd(playground, act);
    } catch (const Interruption&) {
        playground.afterFrame = nullptr;
        return;
    }
    throw Error("The fault has met no request.");
}

// An act of which a half is done, and has cost nothing, is finished by the lines that follow the file.
void expectWhole(Playground& playground, Line& line) {
    constexpr int delay = 60;  // by which a reload may have held things up
    const Value act = readJson(readWholeFile(line.takeWord("a file")).value_or("{}"));
    const std::string rest = line.isEmpty() ? "" : line.takeRest("the rest of the act");
    // The rehearsal may have been on another day.
    const std::int64_t shift = std::int64_t(playground.noted[beginning]) - act["before"]["time"].toInt64();
    const Belongings before = Belongings::read(act["before"], shift), after = Belongings::read(act["after"], shift);
    const auto differencesTo = [&](const Belongings& then) {
        playground.playUntil([&] { return G::timeMgr->getCurrentTime() >= then.time(); }, patience);
        std::string report;
        for (const std::string& difference : then.differencesTo(Belongings::ofThePlayer(), delay))
            report += "\n  " + difference;
        return report;
    };

    const std::string lost = differencesTo(before);
    std::string missing = lost.empty() ? "" : differencesTo(after);
    if (!missing.empty() && !rest.empty()) {
        for (const std::string& text : split(rest, ";")) playLines(playground, "attempt " + text);
        playToTheEnd(playground, "settle");
        missing = differencesTo(after);
    }
    if (!missing.empty())
        throw Error("Half an act has happened. Before it:" + lost + "\n When nothing breaks:" + missing);
}

}  // namespace

extern const Words actWords = {
    .lines = {{"rehearse", rehearse}, {"interrupt", interrupt}, {"expect-whole", expectWhole}}};

}  // namespace fern::sandbox
