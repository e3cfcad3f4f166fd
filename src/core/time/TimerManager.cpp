/*
 * Advances progress timers frame by frame and tells their owners. Entries in active_ gain time,
 * while those in paused_ keep their progress untouched until they are moved back. The frame
 * handler is attached by start and removed by stop, and start also resets lastFrame_, so that the
 * time without a handler is not counted. In a frame, advance marks and counts an entry and erases
 * it if it is done, all before its owner is called.
 */
#include "core/time/TimerManager.h"

#include <algorithm>

#include "core/G.h"
#include "platform/run/Clock.h"

namespace fern {

namespace {

bool matches(const TimerManagerObject& entry, const TimerOwner& object, int id) {
    return entry.object == object && (id == TimerManager::EVERY_ID || entry.id == id);
}

// The newest one, or the end.
template<class Entries>
auto findNewest(Entries& entries, const TimerOwner& object, int id) {
    const auto place = std::find_if(entries.rbegin(), entries.rend(), [&](const TimerManagerObject& entry) {
        return entry.object == object && entry.id == id;
    });
    // The base of a reverse iterator points one past its element, hence the step back.
    return place == entries.rend() ? entries.end() : std::prev(place.base());
}

// Moves what matches to the end of the other list, the newest first.
void move(std::vector<TimerManagerObject>& from, std::vector<TimerManagerObject>& to, const TimerOwner& object,
          int id) {
    // Going backwards keeps the indices still to be visited valid after an erase.
    for (std::size_t i = from.size(); i-- > 0;) {
        if (!matches(from[i], object, id)) continue;
        to.push_back(std::move(from[i]));
        from.erase(from.begin() + std::ptrdiff_t(i));
    }
}

}  // namespace

void TimerManager::addObject(const TimerOwner& object, double time, int id, const Value& params) {
    active_.push_back({object, 0, time, id, params, frame_});
    if (!isPaused_) start();
}

void TimerManager::reAddObject(const TimerOwner& object, double time, int id, const Value& params) {
    const auto place = findNewest(active_, object, id);
    // Overwriting in place keeps the timer's rank in the order of telling. The old frame number
    // stays too, so a timer already counted in this frame is not counted again.
    if (place != active_.end()) *place = {object, 0, time, id, params, place->frame};
}

void TimerManager::removeObject(const TimerOwner& object, int id) {
    std::erase_if(paused_, [&](const TimerManagerObject& entry) { return matches(entry, object, id); });
    const auto place = findNewest(active_, object, id);
    if (place != active_.end()) active_.erase(place);
}

void TimerManager::remove(const TimerOwner& object) {
    const auto isIts = [&](const TimerManagerObject& entry) { return entry.object == object; };
    std::erase_if(paused_, isIts);
    std::erase_if(active_, isIts);
}

const TimerManagerObject* TimerManager::getTimeData(const TimerOwner& object, int id) const {
    const auto place = findNewest(active_, object, id);
    return place == active_.end() ? nullptr : &*place;
}

void TimerManager::pause(const TimerOwner& object, int id) {
    move(active_, paused_, object, id);
    if (active_.empty()) stop();
}

void TimerManager::pause() {
    if (std::exchange(isPaused_, true)) return;
    stop();
    // Counts the time since the last frame. The flag is already set, so a timer that an owner adds
    // while being told does not attach the handler again.
    onFrame();
}

void TimerManager::resume(const TimerOwner& object, int id) {
    move(paused_, active_, object, id);
    resume();
}

void TimerManager::resume() {
    isPaused_ = false;
    start();
}

void TimerManager::start() {
    if (active_.empty()) return;
    lastFrame_ = platform::Clock::preciseNow();
    G::enterFrame.add(bind(this, &TimerManager::onFrame));
}

void TimerManager::stop() { G::enterFrame.remove(bind(this, &TimerManager::onFrame)); }

void TimerManager::onFrame() {
    const double now = platform::Clock::preciseNow();
    const double seconds = (now - std::exchange(lastFrame_, now)) / 1000;
    // The new number makes the entries of earlier frames due for counting.
    ++frame_;
    // Those who are told may add and remove timers: each counts once a frame, and a new one from the next frame on.
    for (std::size_t i = active_.size(); i-- > 0;)
        if (i < active_.size() && active_[i].frame != frame_) advance(i, seconds);
    if (active_.empty()) stop();
}

void TimerManager::advance(std::size_t index, double seconds) {
    TimerManagerObject& entry = active_[index];
    entry.frame = frame_;
    entry.actual += seconds;
    const bool hasFinished = entry.actual >= entry.time;
    // A copy, because `entry` dangles once it is erased or the owner's call makes the list grow.
    const TimerManagerObject told = entry;
    // The lock keeps the owner alive during the call. If it is already gone, its timer is dropped
    // without telling anyone.
    const Ref<Object> owner = told.object.object.lock();
    // Erasing comes before telling: an owner that adds the same id again in onTimerFinish must not
    // lose the new timer.
    if (hasFinished || !owner) active_.erase(active_.begin() + std::ptrdiff_t(index));
    if (!owner) return;

    guarded([&] {
        if (hasFinished)
            told.object.timer->onTimerFinish(told.id, told.params);
        else
            told.object.timer->onTimerUpdate(told.actual, told.time, told.id, told.params);
    });
}

}  // namespace fern
