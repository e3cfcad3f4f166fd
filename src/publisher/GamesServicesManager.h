#pragma once

#include "core/PerGame.h"
#include "platform/base/Signal.h"
#include <string_view>

namespace fern {

// Mirrors the player's achievements at the device's games service.
class GamesServicesManager : public Object {
public:
    inline static Signal<>& signedIn = perGame<Signal<>>();

    GamesServicesManager();

    static bool isSupported();
    static bool signIn(bool quiet = false);  // a quiet one asks the player nothing
    static bool isSignedIn();
    static void reportAchievement(std::string_view id, int percent = 100);
    static void showAchievements();

private:
    static void listen();

    inline static Ref<GamesServicesManager>& listener_ = perGame<Ref<GamesServicesManager>>();
};

}  // namespace fern
