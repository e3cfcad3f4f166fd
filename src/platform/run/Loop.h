#pragma once

#include <cstdint>
#include <functional>

#include "platform/base/Callback.h"

namespace fern::platform {

// The order of a frame below the application's input and picture. Programs without a window (tests, the packer) step it
// themselves.
class Loop {
public:
    // One frame: the frame event, tweens and delayed calls, timers, then results.
    static void runFrame();
    static std::int64_t frame();  // frames so far
    // Driven time: waits for answers that are on their way, moves the clock, runs a frame.
    static void step(double seconds = 1.0 / 30);
    // Steps until the condition holds. False when it still does not after this much driven time.
    static bool stepUntil(const std::function<bool()>& condition, double seconds = 60);

    // Forgets all that is still to come: running animations, and results that were not delivered.
    static void clear();

    // Delivers a result at the end of the running frame, or of the next one.
    static void deliver(Callback<> result);
};

}  // namespace fern::platform
