#include "sandbox/outside/device/StandInGames.h"

#include "platform/device/Device.h"

namespace fern::sandbox {

bool StandInGames::signIn(bool quiet) {
    isSignedIn_ = !cancelsSignIn;
    sendStatus(isSignedIn_ ? "SIGNED_IN_SUCCEEDED" : quiet ? "SIGNED_IN_FAILED" : "SIGN_IN_CANCELLED", "1");
    return true;
}

bool StandInGames::submitAchievement(const std::string& id, int percent) {
    percents[id] = percent;
    return true;
}

bool StandInGames::presentAchievements() {
    const auto reached = std::ranges::count_if(percents, [](const auto& entry) { return entry.second >= 100; });
    platform::Device::instance().dialogBox(
        "Games service", "A phone would show its own list here. Achievements reached: " + std::to_string(reached),
        {"OK"}, "");
    return true;
}

}  // namespace fern::sandbox
