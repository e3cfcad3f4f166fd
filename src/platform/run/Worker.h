#pragma once

#include <functional>
#include <memory>

#include "platform/base/Callback.h"

namespace fern::platform {

// A thread beside the game's, for reading and decoding. It does one thing after another.
class Worker {
public:
    // `work` runs there and touches nothing that the game uses. `done` hears its result between two frames, an empty
    // one when it failed, and may take it.
    template<class Result>
    static void run(std::function<Result()> work, Callback<Result&> done) {
        auto result = std::make_shared<Result>();
        add([result, work = std::move(work)] { *result = work(); },
            [result, done = std::move(done)] { done(*result); });
    }

    // Giving megabytes back to the system takes its time, too.
    template<class Plain>
    static void discard(Plain large) {
        add([held = std::make_shared<Plain>(std::move(large))] { *held = Plain(); }, [] {});
    }

    // Called there when a result is ready. Set before the first work.
    inline static void (*whenDone)() = [] {};
    // Called there when it has run out of work, and each second for a while after. Set before the first work.
    inline static void (*whenIdle)() = [] {};

private:
    static void add(std::function<void()> work, std::function<void()> done);
};

}  // namespace fern::platform
