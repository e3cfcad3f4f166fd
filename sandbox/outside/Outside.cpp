/*
 * Creates the services around the game and registers them globally for the lifetime of one
 * Outside. FacebookUtils is cleared along with the others, although it is first installed by the
 * script line "social native". The globals are emptied before the members are destroyed.
 */
#include "sandbox/outside/Outside.h"

#include "publisher/extensions/FacebookUtils.h"
#include "sandbox/outside/device/StandInGames.h"
#include "sandbox/outside/device/StandInNotifications.h"
#include "sandbox/outside/publisher/StandInPublisher.h"

namespace fern::sandbox {

Outside::Outside(const std::filesystem::path& folder)
    : publisher(make<StandInPublisher>(folder)), games(make<StandInGames>()),
      notifications(make<StandInNotifications>()) {
    GamesServices::install(games);
    NotificationService::install(notifications);
    SocialNetwork::install(grapevine);
    XPromo::installed = publisher;
}

Outside::~Outside() {
    GamesServices::install(nullptr);
    NotificationService::install(nullptr);
    FacebookUtils::install(nullptr);
    SocialNetwork::install(nullptr);
    XPromo::installed = nullptr;
}

}  // namespace fern::sandbox
