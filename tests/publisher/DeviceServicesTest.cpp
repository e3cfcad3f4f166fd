#include <gtest/gtest.h>

#include "core/G.h"
#include "gui/Options.h"
#include "platform/device/Device.h"
#include "platform/io/Formats.h"
#include "publisher/GamesServicesManager.h"
#include "publisher/notifications/NotificationManager.h"
#include "publisher/notifications/PushWooshManager.h"
#include "sandbox/outside/device/StandInGames.h"
#include "sandbox/outside/device/StandInNotifications.h"
#include "tests/support/TestVillage.h"

using namespace fern;

namespace {

// The members are initialised before the constructor's body runs, so they exist when it installs
// them. The destructor puts null back so that no later test meets these objects.
class DeviceServices : public testing::Test {
protected:
    DeviceServices() {
        GamesServices::install(games);
        NotificationService::install(notifications);
    }
    ~DeviceServices() override {
        GamesServices::install(nullptr);
        NotificationService::install(nullptr);
    }

    const Ref<sandbox::StandInGames> games = make<sandbox::StandInGames>();
    const Ref<sandbox::StandInNotifications> notifications = make<sandbox::StandInNotifications>();
};

}  // namespace

// After a cancelled sign-in the option is set and a reported achievement reaches nobody. Asking
// for the achievements then opens a dialog; a sign-in that succeeds leaves none open and lets
// reports through, under the google_id "g1" and not the game's own "sower".
TEST_F(DeviceServices, ACancelledSignInIsRememberedAndTheScreenWaitsForTheNext) {
    games->cancelsSignIn = true;
    TestVillage village({.content = readJson(R"({"c_achievement": [{"id": "sower", "google_id": "g1"}]})")});
    village.frame();
    EXPECT_TRUE(G::options->gamesServicesCanceled());
    GamesServicesManager::reportAchievement("sower", 40);
    EXPECT_TRUE(games->percents.empty());

    games->cancelsSignIn = false;
    GamesServicesManager::showAchievements();
    village.frame();
    EXPECT_TRUE(platform::Device::instance().isDialogOpen());
    platform::Device::instance().dismissDialog();
    GamesServicesManager::signIn();
    village.frame();
    EXPECT_FALSE(platform::Device::instance().isDialogOpen());
    GamesServicesManager::reportAchievement("sower", 40);
    EXPECT_EQ(40, games->percents["g1"]);
}

// The second list takes the place of the first, and the empty one leaves it standing. The result
// is ordered by time: "dog" at 60 seconds comes before "far", although it was listed after it, and
// "far" gets badge number 2. Its 5000000000 does not fit into 32 bits. A repeat of "unset" is left
// out, and the pairs of "extra" become members.
TEST_F(DeviceServices, AListOfNotificationsReplacesTheLastUnlessItIsEmpty) {
    TestVillage village({.content = readJson(R"({"c_notification": [
        {"id": "dog", "repeat": "unset", "extra": [["sound", "bark"]]}, {"id": "far", "repeat": "day"}]})")});
    for (const char* list : {R"([{"id": "dog", "trigger_in": 1}])",
                             R"([{"id": "far", "trigger_in": 5000000000}, {"id": "dog", "trigger_in": 60}])", "[]"})
        G::notificationManager->updateNativeQueue(readJson(list));
    ASSERT_EQ(2u, notifications->scheduled.size());
    EXPECT_EQ("bark", notifications->scheduled[0]["sound"].text());
    EXPECT_FALSE(notifications->scheduled[0].has("repeat"));
    EXPECT_EQ(2, notifications->scheduled[1]["badge_number"].toInt());
    EXPECT_EQ("day", notifications->scheduled[1]["repeat"].text());

    // Enabling is not counted: a single disabling undoes two calls and also empties the schedule.
    G::notificationManager->enableNotifications();
    G::notificationManager->enableNotifications();
    G::notificationManager->disableNotifications();
    EXPECT_FALSE(G::notificationManager->notificationEnabled());
    EXPECT_TRUE(notifications->scheduled.empty());
}

TEST_F(DeviceServices, WhoHasPaidIsTaggedSoAlsoAtTheFirstLaunch) {
    TestVillage village({.playerState = {{"preciousness_level", 499}}});
    // Set after the village is built but before the frame that sends the tags, so the run counts
    // as a first launch.
    PushWooshManager::firstLaunch = true;
    village.frame();
    EXPECT_EQ("Monetized", notifications->tags["Stage"].text());
    EXPECT_EQ(499, notifications->tags["Payments"].toInt());
}
