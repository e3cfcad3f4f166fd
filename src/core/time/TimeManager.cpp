/*
 * Works out server time as a stamp plus the process seconds since init, and passes on the ticks of
 * two timers to whoever has registered.
 */
#include "core/time/TimeManager.h"

#include <algorithm>
#include <utility>

#include "platform/run/Clock.h"

namespace fern {

namespace {
std::int64_t processSeconds() { return platform::Clock::now() / 1000; }
}  // namespace

TimeManager::TimeManager() : lastTick_(processSeconds()) {
    seconds_->ticked.add(bind(this, &TimeManager::onSecond));
    animations_->ticked.add(bind(this, [this] { animation_.dispatch(); }));
    seconds_->start();
    animations_->start();
}

void TimeManager::init(std::int64_t stamp) {
    programStartServerTime_ = stamp;
    startDifference_ = processSeconds();
    // Measuring starts anew here, so time before the stamp does not count as a gap.
    lastTick_ = startDifference_;
    longestGap_ = 0;
}

std::int64_t TimeManager::getCurrentTime() const {
    // With a stamp of 1000 taken at process second 20, process second 50 gives 1030.
    return programStartServerTime_ + processSeconds() - startDifference_;
}

void TimeManager::onSecond() {
    const std::int64_t now = processSeconds();
    longestGap_ = std::max(longestGap_, now - std::exchange(lastTick_, now));
    timer.dispatch();
}

void TimeManager::callAndAddToTimer(const Callback<>& handler) {
    handler();
    timer.add(handler);
}

}  // namespace fern
