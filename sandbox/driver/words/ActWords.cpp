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
    const std::int64_t start = G::timeMgr->getCurrentTime();
    const int earlier = playground.server().requestCount();
    playToTheEnd(playground, act);
    const int requests = playground.server().requestCount() - earlier;
    if (requests == 0) throw Error("This act sends no request.");
    replaceWholeFile(
        file,
        writeJson({{"requests", requests}, {"beginning", start}, {"after", Belongings::ofThePlayer().toValue()}}));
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

// Whoever has not got what the act brings can do it again, as if it had never begun. Chance decides where an enemy sits
// down.
void expectWhole(Playground& playground, Line& line) {
    const Value act = readJson(readWholeFile(line.takeWord("a file")).value_or("{}"));
    const std::string again = line.takeRest("the lines of the act");
    // The rehearsal may have been on another day.
    const Belongings whole =
        Belongings::read(act["after"], std::int64_t(playground.noted[beginning]) - act["beginning"].toInt64());
    const auto differences = [&] {
        playground.playUntil([&] { return G::timeMgr->getCurrentTime() >= whole.time(); }, patience);
        const int delay = int(G::timeMgr->getCurrentTime() - whole.time()) + 60;
        std::string report;
        for (const std::string& difference : whole.differencesTo(Belongings::ofThePlayer(), delay))
            if (!difference.starts_with("place of ") && !playground.expects(difference)) report += "\n  " + difference;
        return report;
    };

    const std::string missing = differences();
    if (missing.empty()) return;
    for (const std::string& text : split(again, ";")) playLines(playground, "attempt " + text);
    playToTheEnd(playground, "settle");
    if (const std::string stillMissing = differences(); !stillMissing.empty())
        throw Error("The act is not done:" + missing + "\n Nor can it be done again:" + stillMissing);
}

}  // namespace

extern const Words actWords = {
    .lines = {{"rehearse", rehearse}, {"interrupt", interrupt}, {"expect-whole", expectWhole}}};

}  // namespace fern::sandbox
