#pragma once

#include "core/PerGame.h"

namespace fern {

// Placeholder: push notifications.
class PushWooshManager {
public:
    inline static bool& firstLaunch = perGame(false);

    static void registerDevice() {}
};

}  // namespace fern
