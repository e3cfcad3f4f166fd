/*
 * Answers the game's requests to a games service from memory: the sign-in result follows one
 * switch, and achievements are kept as percentages.
 */
#include "sandbox/outside/device/StandInGames.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "core/text/LockitUtil.h"
#include "platform/device/Device.h"

namespace fern::sandbox {

namespace {
constexpr int titleText = 7233;
constexpr int achievementsText = 7234;
}  // namespace

bool StandInGames::signIn(bool quiet) {
    isSignedIn_ = !cancelsSignIn;
    // The flag is set before the status goes out, so a listener that asks isSignedIn gets the new
    // answer. The result travels in the status alone; the return value is true even for a
    // cancelled sign-in.
    sendStatus(isSignedIn_ ? "SIGNED_IN_SUCCEEDED" : quiet ? "SIGNED_IN_FAILED" : "SIGN_IN_CANCELLED", "1");
    return true;
}

bool StandInGames::submitAchievement(const std::string& id, int percent) {
    percents[id] = percent;
    return true;
}

bool StandInGames::presentAchievements() {
    // Only full achievements count: 100 and 40 percent make one.
    const auto reached = std::ranges::count_if(percents, [](const auto& entry) { return entry.second >= 100; });
    platform::Device::instance().dialogBox(G::cnt->getLockit(titleText),
                                           LockitUtil::getText(achievementsText, {int(reached)}), {"OK"}, "");
    return true;
}

}  // namespace fern::sandbox
