/*
 * Runs the phases of a frame in a fixed order and keeps the results that wait for delivery. `step`
 * and `stepUntil` do so in driven time, while `runFrame` alone leaves the clock as it is.
 */
#include "platform/run/Loop.h"

#include <utility>
#include <vector>

#include "platform/base/Errors.h"
#include "platform/run/BackgroundWork.h"
#include "platform/run/Clock.h"
#include "platform/run/Timer.h"
#include "platform/run/Tween.h"
#include "platform/stage/Event.h"

namespace fern::platform {

namespace {

std::int64_t frames = 0;

std::vector<Callback<>>& results() {
    static auto* waiting = new std::vector<Callback<>>;
    return *waiting;
}

// What these calls ask for arrives a frame later.
void deliverWaiting() {
    // The list is swapped out first, so a result that one of these callbacks asks for goes into a
    // new list and waits for the next frame.
    for (const auto& result : std::exchange(results(), {})) guarded([&] { result(); });
}

}  // namespace

std::int64_t Loop::frame() { return frames; }

void Loop::runFrame() {
    ++frames;
    EventTarget::sendFrameEvent();
    Animation::advanceAll();
    Timer::runDue();
    deliverWaiting();
    BackgroundWork::deliverAll();
}

void Loop::step(double seconds) {
    BackgroundWork::settleAll();
    Clock::advance(seconds * 1000);
    runFrame();
}

bool Loop::stepUntil(const std::function<bool()>& condition, double seconds) {
    Clock::drive();
    const double end = Clock::preciseNow() + seconds * 1000;
    while (!condition()) {
        // The condition is asked before the time, so one that comes true on the last step still
        // counts.
        if (Clock::preciseNow() >= end) return false;
        step();
    }
    return true;
}

void Loop::clear() {
    Animation::forgetAll();
    std::exchange(results(), {});  // what dies with them may ask for more
}

void Loop::deliver(Callback<> result) { results().push_back(std::move(result)); }

}  // namespace fern::platform
