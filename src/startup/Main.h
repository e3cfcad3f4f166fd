#pragma once

#include "platform/base/Signal.h"

namespace fern {

// Placeholder: start-up, the loading screen and the main loop.
class Main : public Object {
public:
    inline static bool gameStarted = false;

    bool isLoadingBarCompleted = false;
    Signal<> loadingBarCompleted;
    Signal<> gameInitialized;

    void continueInit() {}
    void init();  // builds the village

    // Takes down the village on screen, with all that belongs to its player state. After `gameWillReload`.
    void destroyVillage();
    // The same, and then asks the server for everything anew.
    void reload();
};

}  // namespace fern
