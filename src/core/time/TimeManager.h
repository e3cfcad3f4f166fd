#pragma once

#include "platform/run/Clock.h"
#include "platform/run/Timer.h"

namespace fern {

// Placeholder: the server's own time, and the idle animations of characters.
class TimeManager : public Object {
public:
    Signal<> timer;  // once a second

    TimeManager() {
        ticks_->ticked.add(bind(this, [this] { timer.dispatch(); }));
        ticks_->start();
    }

    void init(std::int64_t) {}
    int getCurrentTime() const { return int(platform::Clock::now() / 1000); }

private:
    const Ref<platform::Timer> ticks_ = make<platform::Timer>(1000);
};

}  // namespace fern
