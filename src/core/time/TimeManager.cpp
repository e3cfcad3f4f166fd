#include "core/time/TimeManager.h"

#include "platform/run/Clock.h"

namespace fern {

namespace {
std::int64_t processSeconds() { return platform::Clock::now() / 1000; }
std::int64_t processStart() { return platform::Clock::secondsSince1970() - processSeconds(); }
}  // namespace

TimeManager::TimeManager() {
    seconds_->ticked.add(bind(this, [this] { timer.dispatch(); }));
    animations_->ticked.add(bind(this, [this] { animation_.dispatch(); }));
    seconds_->start();
    animations_->start();
}

void TimeManager::init(std::int64_t stamp) {
    programStartServerTime_ = stamp;
    startDifference_ = processSeconds();
    processStart_ = processStart();
}

std::int64_t TimeManager::getCurrentTime() const {
    return programStartServerTime_ + processSeconds() - startDifference_;
}

std::int64_t TimeManager::getSecondsSlept() const { return processStart() - processStart_; }

void TimeManager::callAndAddToTimer(const Callback<>& handler) {
    handler();
    timer.add(handler);
}

}  // namespace fern
