/*
 * Keeps a list of running timers and ticks the due ones in order of time. A timer enters the list
 * by `start` and leaves it by `stop`, which the destructor calls too, so the list never holds a
 * dead timer.
 */
#include "platform/run/Timer.h"

#include <algorithm>
#include <vector>

#include "platform/run/Clock.h"

namespace fern::platform {

namespace {

// Ticks older than this are not made up for, so that a long pause does not end in a storm of them.
constexpr double longestBacklog = 1000;

std::vector<Timer*>& runningTimers() {
    static auto* list = new std::vector<Timer*>;
    return *list;
}

}  // namespace

Timer::Timer(double delayMilliseconds, int repeatCount) : delay_(delayMilliseconds), repeatCount_(repeatCount) {}

Timer::~Timer() { stop(); }

// At least 1 ms, since an endless timer without a period would never let `runDue` finish.
double Timer::period() const { return std::max(delay_, 1.0); }

void Timer::start() {
    if (running_) return;
    running_ = true;
    due_ = Clock::preciseNow() + period();
    runningTimers().push_back(this);
}

void Timer::stop() {
    if (!running_) return;
    running_ = false;
    std::erase(runningTimers(), this);
}

void Timer::reset() {
    stop();
    count_ = 0;
}

void Timer::setDelay(double milliseconds) {
    delay_ = milliseconds;
    if (running_) due_ = Clock::preciseNow() + period();
}

void Timer::tick(double now) {
    const Ref<Timer> keep = this;
    // Counted from the last due time, not from now: a 10 ms timer ticks three times in a 33 ms
    // frame.
    due_ = std::max(due_ + period(), now - longestBacklog);
    ++count_;
    ticked.dispatch();
    if (!running_ || repeatCount_ == 0 || count_ < repeatCount_) return;
    stop();
    completed.dispatch();
}

void Timer::runDue() {
    const double now = Clock::preciseNow();
    const auto& timers = runningTimers();
    while (!timers.empty()) {
        // Searched anew after each tick, since handlers may start and stop timers.
        Timer* next = *std::min_element(timers.begin(), timers.end(),
                                        [](const Timer* a, const Timer* b) { return a->due_ < b->due_; });
        if (next->due_ > now) return;
        next->tick(now);
    }
}

}  // namespace fern::platform
