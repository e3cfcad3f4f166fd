#include <cstdlib>

#include "platform/base/Errors.h"
#include "tests/bench/Bench.h"

// Everything is built and packed when the benchmarks run.
static const fern::Bench start([] {
    const auto play = [] {
        if (std::system("./play tests/bench/start.play") != 0) throw fern::Error("The game did not start.");
    };
    fern::Bench::report("start-s", fern::Bench::secondsOf(play, 3), "s");
});
