#pragma once

#include <vector>

#include "platform/base/Value.h"

namespace fern {

// Hears of its progress timers. `id` and `params` are what it gave with them.
class ITimer {
public:
    virtual void onTimerUpdate(double actual, double total, int id, const Value& params) = 0;
    virtual void onTimerFinish(int id, const Value& params) = 0;

protected:
    ~ITimer() = default;
};

// An object that is an `ITimer`, whatever its class.
struct TimerOwner {
    TimerOwner() = default;
    template<class T>
    TimerOwner(T* owner) : object(owner), timer(owner) {}
    template<class T>
    TimerOwner(const Ref<T>& owner) : TimerOwner(owner.get()) {}
    bool operator==(const TimerOwner& other) const { return timer == other.timer; }

    WeakRef<Object> object;
    ITimer* timer = nullptr;  // lives as long as the object
};

// One running progress timer, in seconds.
struct TimerManagerObject {
    TimerOwner object;
    double actual;
    double time;
    int id;
    Value params;
    unsigned frame;  // the last one that counted it
};

// Counts the progress of countdown bars, frame by frame. The newest timer is told first.
class TimerManager : public Object {
public:
    static constexpr int EVERY_ID = -1;

    void addObject(const TimerOwner& object, double time, int id, const Value& params = {});
    // Starts the running timer anew, with another total. Without one it does nothing.
    void reAddObject(const TimerOwner& object, double time, int id, const Value& params = {});
    // Drops the paused timers with this id, or with any, and the newest active one that has it.
    void removeObject(const TimerOwner& object, int id);
    void remove(const TimerOwner& object);

    // Among the timers that are not paused. The pointer holds until the next change.
    bool hasObject(const TimerOwner& object, int id) const { return getTimeData(object, id); }
    const TimerManagerObject* getTimeData(const TimerOwner& object, int id) const;

    // The timers of one object, or all of them after bringing each up to now. Resuming one object also ends a pause of
    // all. Time spent paused does not count.
    void pause(const TimerOwner& object, int id = EVERY_ID);
    void pause();
    void resume(const TimerOwner& object, int id = EVERY_ID);
    void resume();

private:
    void start();
    void stop();
    void onFrame();
    void advance(std::size_t index, double seconds);

    std::vector<TimerManagerObject> active_;
    std::vector<TimerManagerObject> paused_;
    bool isPaused_ = false;
    double lastFrame_ = 0;  // milliseconds of the process clock
    unsigned frame_ = 0;
};

}  // namespace fern
