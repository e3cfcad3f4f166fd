#include "platform/run/Loop.h"

#include <mutex>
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

struct Results {
    std::vector<Callback<>> own;
    std::mutex mutex;
    std::vector<std::function<void()>> fromThreads;
};

Results& results() {
    static auto* waiting = new Results;
    return *waiting;
}

// What these calls ask for arrives a frame later.
void deliverWaiting() {
    std::vector<std::function<void()>> fromThreads;
    {
        const std::lock_guard lock(results().mutex);
        fromThreads.swap(results().fromThreads);
    }
    for (const auto& result : fromThreads) guarded(result);
    for (const auto& result : std::exchange(results().own, {})) guarded([&] { result(); });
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
        if (Clock::preciseNow() >= end) return false;
        step();
    }
    return true;
}

void Loop::clear() {
    Animation::forgetAll();
    results().own.clear();
    const std::lock_guard lock(results().mutex);
    results().fromThreads.clear();
}

void Loop::deliver(Callback<> result) { results().own.push_back(std::move(result)); }

void Loop::deliverFromThread(std::function<void()> result) {
    const std::lock_guard lock(results().mutex);
    results().fromThreads.push_back(std::move(result));
}

}  // namespace fern::platform
