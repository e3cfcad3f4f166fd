#pragma once

#include "platform/base/Signal.h"

namespace fern {

// Placeholder: start-up, reloads and the main loop.
class Main : public Object {
public:
    inline static bool gameStarted = false;

    bool isLoadingBarCompleted = false;
    Signal<> loadingBarCompleted;
    Signal<> gameInitialized;

    void continueInit() {}
    void init() {}
    void reload() {}
};

}  // namespace fern
