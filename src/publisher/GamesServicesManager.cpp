/*
 * Connects the game to the device's games service for sign-in and achievements. Signing in or
 * showing achievements first creates the one listener object, which turns the service's success
 * event into the signedIn signal and notes a cancelled sign-in in the options. Reports of
 * achievements need no listener.
 */
#include "publisher/GamesServicesManager.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "core/log/Logger.h"
#include "gui/Options.h"
#include "publisher/extensions/GamesServices.h"
#include "social/Facebook.h"

namespace fern {

using Outcome = GamesServices::AuthenticationEvent;

GamesServicesManager::GamesServicesManager() {
    GamesServices& services = GamesServices::instance();
    services.addEventListener("GSAE.succeeded", bind(this, [] { signedIn.dispatch(); }));
    services.addEventListener("GSAE.cancelled", bind(this, [](Outcome& outcome) {
                                  Logger::warn("Games services cancelled (" + outcome.resultCode + " times)");
                                  G::options->setGamesServicesCanceled(true);
                              }));
    services.addEventListener("GSAE.failed", bind(this, [](Outcome& outcome) {
                                  Logger::warn("Games Services sign failed with result: " + outcome.resultCode);
                              }));
}

void GamesServicesManager::listen() {
    // The object is kept after the first call, so later calls do not register the three handlers
    // again.
    if (!listener_) listener_ = make<GamesServicesManager>();
}

bool GamesServicesManager::isSupported() { return GamesServices::instance().isSupported(); }
bool GamesServicesManager::isSignedIn() { return GamesServices::instance().isSignedIn(); }

bool GamesServicesManager::signIn(bool quiet) {
    // The handlers must be in place before the request, or an outcome that arrives during the call
    // would be missed.
    listen();
    return GamesServices::instance().signIn(quiet);
}

void GamesServicesManager::showAchievements() {
    listen();
    GamesServices::instance().showAchievements();
}

void GamesServicesManager::reportAchievement(std::string_view id, int percent) {
    const std::string idAtService = G::cnt->getData(Tables::ACHIEVEMENT, id)["google_id"].toText();
    Logger::info("Reporting achievement: " + std::string(id) + " (" + idAtService + ") with percent " +
                 std::to_string(percent));
    // The service gets any progress above 0, but only while signed in. Facebook hears of full
    // completion alone, signed in here or not: 40 percent goes to the service only.
    if (isSignedIn() && percent > 0) GamesServices::instance().submitAchievement(idAtService, percent);
    if (percent == 100 && G::facebook) G::facebook->reportAchievement(id);
}

}  // namespace fern
