/*
 * Plays scripts of the whole game and reports what frames, windows and memory cost. A `FrameLog`
 * gathers the frames while a script plays, and the times are divided by those of `BareLoop`, which
 * makes them multiples of a bare drawing loop. The first benchmark covers a busy village and the
 * windows, the second the memory and the objects left behind by repeated rounds.
 */
#include <iostream>

#include "sandbox/driver/Script.h"
#include "sandbox/driver/Words.h"
#include "tests/bench/BareLoop.h"
#include "tests/bench/FrameLog.h"

using namespace fern;
using namespace fern::bench;
using namespace fern::sandbox;

// The whole game, played by scripts.
namespace {

using Frame = FrameLog::Frame;

// What begins needs its memory. That must not be the rule, or it would hide everything else.
int mostSteadyAllocations(std::vector<Frame> frames) {
    const std::size_t all = frames.size();
    std::erase_if(frames, [](const Frame& frame) { return frame.changesText || frame.beginsSomething; });
    // Two thirds must remain for the maximum to mean anything: of 240 frames, 160 are enough and
    // 159 are not.
    if (frames.size() < all * 2 / 3) throw Error("Too few frames of the village are steady.");
    return std::ranges::max(frames, {}, &Frame::allocations).allocations;
}

// Returns its most draw calls.
int measureBusyVillage() {
    Script script("bench-village");
    script.playFile("tests/bench/busy-village.play");
    // Begins only after the village is set up, so that loading does not count.
    const FrameLog log(script.playground());
    script.play("wait 8");
    script.play("expect workers:3");

    double seconds = 0;
    for (const Frame& frame : log.frames()) seconds += frame.seconds;
    // The mean of the frames, against the shortest run of the bare loop.
    Bench::report("busy-frame-ratio", seconds / double(log.frames().size()) / BareLoop::seconds());
    Bench::report("steady-allocations", mostSteadyAllocations(log.frames()));
    return log.withMost(&Frame::drawCalls).drawCalls;
}

// Returns their most draw calls.
int measureWindows(Script& script) {
    const FrameLog log(script.playground());
    script.playFile("tests/play/parts/every-window.play");

    const Frame& longest = log.withMost(&Frame::seconds);
    const Frame& busiest = log.withMost(&Frame::drawCalls);
    // A frame without a window carries the name of the last one, so the name can be that of a
    // window just closed.
    std::cerr << "The longest frame is one of " << longest.window << ", the busiest of " << busiest.window << ".\n";
    Bench::report("window-frame-ratio", longest.seconds / BareLoop::seconds());
    return busiest.drawCalls;
}

const Bench game([] {
    int drawCalls = measureBusyVillage();

    Script script("bench-windows");
    script.playFile("tests/play/parts/before-every-window.play");
    drawCalls = std::max(drawCalls, measureWindows(script));
    Bench::report("most-draw-calls", drawCalls);
});

// A bird's call or a tween passes; a leak is there at any moment.
double fewestObjects(Script& script) {
    // What passes only adds to a sample, while what stays is in all of them: 500, 503 and 500
    // objects give 500.
    double fewest = std::numeric_limits<double>::infinity();
    for (int second = 0; second < 10; ++second) {
        script.play("wait 1");
        fewest = std::min(fewest, measure(script.playground(), "objects"));
    }
    return fewest;
}

const Bench memory([] {
    Script script("bench-memory");
    script.playFile("tests/play/parts/before-every-window.play");
    // Memory is read while the windows and visits have left their mark, the objects only after the
    // reload.
    const auto objectsAfterRound = [&] {
        script.playFile("tests/play/parts/every-window.play");
        script.playFile("tests/play/parts/five-visits.play");
        script.playground().picture();
        const double megabytes = measure(script.playground(), "memory");
        script.playFile("tests/play/parts/reload.play");
        return std::pair(fewestObjects(script), megabytes);
    };
    // The first round is the measure for the second, so what is made once and then kept is no
    // leak. 1000 objects and then 1012 give 12; fewer than before give 0.
    const auto [first, megabytes] = objectsAfterRound();
    Bench::report("memory-mb", megabytes, "MB");
    Bench::report("leaked-objects", std::max(0.0, objectsAfterRound().first - first));
});

}  // namespace
