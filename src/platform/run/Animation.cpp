/*
 * Moves animations along in time. Those without a parent stand in a queue, and advanceAll gives
 * each active one the time since its last step; moveTo turns its time into a run and a place
 * within it, shows that and calls the callbacks. Times are in seconds and include the delay, while
 * the clock counts milliseconds. Running and pausing raise steered_, by which moveTo notices that
 * a callback has taken over, and stops.
 */
#include <algorithm>
#include <cmath>
#include <limits>

#include "platform/base/Errors.h"
#include "platform/run/Clock.h"
#include "platform/run/Loop.h"
#include "platform/run/Tween.h"

namespace fern::platform {

namespace {

std::vector<Ref<Animation>>& queue() {
    static auto* list = new std::vector<Ref<Animation>>;
    return *list;
}

}  // namespace

void Animation::created() {
    enlist(true);
    if (!options_.paused) run(1);
}

// --- Commands

void Animation::run(int direction) {
    ++steered_;
    direction_ = direction;
    if (parent_) return;
    clock_ = Clock::preciseNow();
    // Makes advanceAll leave the animation alone in the frame that started it.
    frame_ = Loop::frame();
    isActive_ = true;
    if (!std::exchange(isQueued_, true)) queue().emplace_back(this);
}

void Animation::play() {
    if (!hasEnded_) run(1);
}

void Animation::pause() {
    ++steered_;
    isActive_ = false;
}

void Animation::restart() {
    returnToStart();
    run(1);
}

void Animation::rewind() {
    pause();
    returnToStart();
}

void Animation::reverse() {
    if (!hasBegun_) return pause();
    // An ended animation may have overshot, say to 2.3 of 2 seconds; without this it would stand
    // still at first.
    time_ = std::min(time_, totalDuration());
    hasEnded_ = false;
    run(-1);
}

void Animation::kill() {
    if (hasEnded_) return;
    pause();
    hasEnded_ = true;
    enlist(false);
    if (parent_) parent_->endIfNothingMoves();
}

void Animation::returnToStart() {
    if (hasBegun_) showStart();
    hasBegun_ = hasEnded_ = false;
    time_ = runs_ = 0;
    enlist(true);
}

// --- State

bool Animation::isRunning() const { return !hasEnded_ && (parent_ ? parent_->isRunning() : isActive_); }

double Animation::progress() const {
    const double played = time_ - options_.delay, length = duration();
    if (played <= 0 || length <= 0) return hasEnded_;
    // After 5 seconds of a 2 second animation two runs are over, and 2.5 - 2 gives 0.5.
    return hasEnded_ ? std::min(played / length, 1.0) : std::min(played / length - runs_, 1.0);
}

double Animation::totalDuration() const {
    if (options_.repeats < 0) return std::numeric_limits<double>::infinity();
    return options_.delay + duration() * (options_.repeats + 1);
}

// --- Time

void Animation::advanceAll() {
    const double now = Clock::preciseNow();
    // Callbacks may add to the queue during the walk, so the count is fixed, the place is an index
    // and the animation is held by a reference.
    const std::size_t known = queue().size();
    for (std::size_t i = 0; i < known; ++i) {
        const Ref<Animation> animation = queue()[i];
        if (!animation->isActive_ || animation->frame_ == Loop::frame()) continue;
        if (!guarded([&] { animation->advance(now); })) animation->kill();
    }

    static std::vector<Ref<Animation>> leaving;  // what dies with them may start or end others
    leaving.reserve(256);                        // so that a frame takes no new memory
    std::erase_if(queue(), [&](const Ref<Animation>& animation) {
        if (animation->isActive_) return false;
        animation->isQueued_ = false;
        leaving.push_back(animation);
        return true;
    });
    leaving.clear();
}

void Animation::forgetAll() {
    for (const Ref<Animation>& animation : std::exchange(queue(), {}))
        animation->isActive_ = animation->isQueued_ = false;
}

void Animation::advance(double now) {
    const double passed = (now - std::exchange(clock_, now)) / 1000;
    moveTo(time_ + direction_ * passed);
    if (direction_ < 0 && !hasBegun_) isActive_ = false;
}

void Animation::moveTo(double time) {
    const bool isForward = time >= time_;
    const double played = time - options_.delay;
    time_ = time;
    // Exactly at the end of the delay, moving forward begins the animation and moving backward
    // takes it to its start.
    if (played < 0 || (played == 0 && !isForward)) {
        if (hasBegun_) returnToStart();
        return;
    }
    if (hasEnded_ && isForward) return;
    hasEnded_ = false;

    if (!std::exchange(hasBegun_, true)) {
        begin();
        if (!call(options_.onStart)) return;
    }

    const double length = duration();
    // With length 2 and 2 repeats, 5 seconds played is run 2 at place 1, and from 6 seconds on it
    // ends in run 2 at place 2. An endless animation without length stays in run 0 instead of
    // dividing by zero.
    const bool ends = options_.repeats >= 0 && played >= length * (options_.repeats + 1);
    const int run = ends ? options_.repeats : length > 0 ? int(played / length) : 0;
    const int steered = steered_;
    // The old run is shown to its end before the next begins, once even if several were passed in
    // one step.
    if (run > runs_) {
        show(length);
        if (steered != steered_) return;
        showStart();
    }
    runs_ = run;
    show(ends ? length : played - run * length);
    if (steered != steered_ || !call(options_.onUpdate) || !ends || !isForward) return;

    // The end is settled before onComplete is called, so the callback can restart the animation.
    isActive_ = false;
    hasEnded_ = true;
    enlist(false);
    call(options_.onComplete);
}

bool Animation::call(const Callback<>& callback) {
    if (!callback) return true;
    const int steered = steered_;
    guarded([&] { callback(); });
    return steered == steered_;
}

}  // namespace fern::platform
