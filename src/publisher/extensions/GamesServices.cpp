/*
 * Turns the text messages of a device's games service into typed events. A subclass calls
 * sendStatus, the loop later runs onStatus, and the level decides whether a sign-in ends or a JSON
 * list is read into an event. A wish to see the achievements while signed out waits in a flag
 * until a sign-in ends.
 */
#include "publisher/extensions/GamesServices.h"

#include "core/log/Logger.h"
#include "platform/io/Formats.h"
#include "platform/run/Loop.h"

namespace fern {

namespace {

Ref<GamesServices> installed;

template<class Item>
void announceList(GamesServices& services, const char* eventType, const std::string& json, Item (*read)(const Value&)) {
    const auto event = make<GamesServices::LoadedEvent<Item>>(eventType);
    Value list;
    try {
        list = readJson(json);
    } catch (const Error& error) {
        // A list that cannot be parsed ends here with a log entry, so listeners get no event at
        // all.
        return Logger::error("The list of the games service cannot be read: " + std::string(error.what()));
    }
    for (const Value& item : list.items()) event->items.push_back(read(item));
    services.dispatchEvent(*event);
}

GamesServices::GamesServicesAchievement readAchievement(const Value& item) {
    return {item["id"].toText(), item["name"].toText(), item["desc"].toText()};
}

GamesServices::GamesServicesScore readScore(const Value& item) {
    return {item["player"].toText(), item["rank"].toInt(), item["score"].toInt()};
}

}  // namespace

GamesServices& GamesServices::instance() {
    if (!installed) installed = make<GamesServices>();
    return *installed;
}

void GamesServices::install(const Ref<GamesServices>& extension) { installed = extension; }

bool GamesServices::showAchievements() {
    if (isSignedIn()) return presentAchievements();
    // Stored before signIn is called; endSignIn picks it up when the result arrives.
    showAchievementsAtSignIn_ = true;
    return signIn(false);
}

void GamesServices::sendStatus(std::string level, std::string code) {
    platform::Loop::deliver(bind(this, &GamesServices::onStatus, std::move(level), std::move(code)));
}

void GamesServices::onStatus(const std::string& level, const std::string& code) {
    log_("Got event from extension. Level: " + level + "\tcode:" + code);
    if (level == "SIGNED_IN_SUCCEEDED") endSignIn("GSAE.succeeded", code);
    if (level == "SIGNED_IN_FAILED") endSignIn("GSAE.failed", code);
    if (level == "SIGN_IN_CANCELLED") endSignIn("GSAE.cancelled", code);
    if (level == "ACHIEVEMENTS_LOADED") announceList(*this, "GSALE.loaded", code, readAchievement);
    if (level == "PLAYER_SCORE_LOADED") announceList(*this, "GSSLE.loaded", code, readScore);
}

void GamesServices::endSignIn(const char* eventType, const std::string& code) {
    dispatchEvent(*make<AuthenticationEvent>(eventType, code));
    // The exchange clears the wish whatever the result, so a failed or cancelled sign-in uses it
    // up and a later one does not open the achievements unasked. Listeners of the event run first.
    if (std::exchange(showAchievementsAtSignIn_, false) && isSignedIn()) presentAchievements();
}

}  // namespace fern
