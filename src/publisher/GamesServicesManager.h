#pragma once

#include <string_view>

#include "core/PerGame.h"
#include "platform/base/Signal.h"

namespace fern {

// Placeholder: the games services of the device.
class GamesServicesManager {
public:
    inline static Signal<>& signedIn = perGame<Signal<>>();

    static bool isSupported() { return false; }
    static void reportAchievement(std::string_view, int = 100) {}
    static void showAchievements() {}
    static bool signIn(bool) { return false; }
};

}  // namespace fern
