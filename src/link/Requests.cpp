/*
 * Puts together the requests that need more than their caller's arguments: the device, the config,
 * content tables and the quest manager fill in the rest. It also keeps the list of due requests in
 * `G::options`. `sendUntilAnswered` adds to that list and sends at once, `sendDueRequests` sends
 * what is still there again, and `forgetDueRequests` strikes it out. Both sendings go through
 * `sendDue`, so a repeated request turns on its effects just as the first one did.
 */
#include "link/Requests.h"

#include <algorithm>

#include "core/Config.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/GameEnum.h"
#include "economy/Player.h"
#include "gui/Options.h"
#include "platform/device/Device.h"
#include "platform/run/Clock.h"
#include "quests/QuestManager.h"

namespace fern {

using platform::Device;

namespace {
// The list of due requests may hold those of several players of this device. Another player's are
// neither sent, counted nor struck out.
bool isOwn(const Value& request) { return request["player"] == G::cfg->getPlayerId(); }
}  // namespace

void Requests::login() { sendUnrecorded("", "login", {{"device_id", Device::instance().uniqueIdentifier()}}); }

void Requests::getState() {
    const Device& device = Device::instance();
    sendUnrecorded("player", "get_state",
                   {{"device_id", device.uniqueIdentifier()}, {"locale", device.localization()}});
}

// Calls `createMsg` itself because the two names differ: the server gets request_level_up,
// analytics gets level_up.
void Requests::checkPlayersLevel() {
    createMsg("player", "request_level_up", {{"level", G::player->getCharacteristic("level")}}, true, "level_up");
}

// Without a friend the arguments are an empty object, not an object with an empty id.
void Requests::requestEnergyInfo(std::string_view friendId) {
    sendUnrecorded("energy", "request_energy_info", friendId.empty() ? Value::object() : Value{{"id", friendId}});
}

void Requests::startQuest(std::string_view id) {
    sendRecorded("quest", "start_quest",
                 {{"id", id},
                  {"chapter", G::cnt->getData(Tables::QUESTS, id)["chapter"]},
                  {"active_quests", G::questMgr->noOfActiveQuests()}});
}

void Requests::finishQuest(std::string_view id) {
    sendRecorded("quest", "finish_quest", {{"id", id}, {"chapter", G::cnt->getData(Tables::QUESTS, id)["chapter"]}});
}

// The three parts travel as one text with carets between them: quest "q7", price 5 and object
// "wood" make "q7^5^wood".
void Requests::skipRequirementWithHearts(std::string_view questId, int price, std::string_view requirementObject) {
    const std::string order = std::string(questId) + "^" + std::to_string(price) + "^" + std::string(requirementObject);
    sendRecorded("quest", "skip_resource_req_with_hearts", {{"data", order}});
}

void Requests::getProposedPlayers(int count) {
    sendRecorded("active_players", "proposed_players",
                 {{"count", count}, {"locale", Device::instance().localization()}});
}

void Requests::enableNotifications(bool reward) {
    std::vector<std::string_view> effects{GlobalEffects::ALLOW_NOTIFICATIONS};
    if (reward) effects.push_back(GlobalEffects::NOTIFICATION_REWARD);
    sendUntilAnswered("player", "enable_notifications", {{"reward", reward}}, effects);
}

// The time tells a gift that is asked for again from another one of the same deal.
void Requests::acceptOrboGift(std::string_view dealId) {
    sendUntilAnswered("buy", "accept_deal",
                      {{"deal_id", dealId}, {"accepted_at", platform::Clock::millisecondsSince1970()}});
}

void Requests::getToken() { sendRecorded("news_center", "get_token", {{"player_id", G::cfg->getPlayerId()}}); }

// --- What is due

void Requests::sendUntilAnswered(std::string_view type, std::string_view action, const Value& data,
                                 const std::vector<std::string_view>& effects) {
    const Value request{{"player", G::cfg->getPlayerId()},
                        {"type", type},
                        {"action", action},
                        {"data", data},
                        {"effects", Value::list({effects.begin(), effects.end()})}};
    // The request is stored before it is sent, so it is not lost if the game ends in between.
    Value due = G::options->dueRequests();
    due.push(request);
    G::options->setDueRequests(due);
    sendDue(request);
}

// They go out in order. One that fails each time would keep all the others waiting, and the village from lasting.
void Requests::sendDueRequests() {
    // A first request with a count of 0, 1 or 2 is sent again and its count raised. At 3 it is
    // struck out unsent, and the ones behind it go out. Each call counts just the player's first
    // request, as those behind it may merely have been waiting.
    constexpr int mostTimes = 3;
    Value due = G::options->dueRequests().clone();
    std::vector<Value>& requests = due.edit();
    const auto first = std::ranges::find_if(requests, isOwn);
    if (first == requests.end()) return;

    const int times = (*first)["sent_again"].toInt();
    if (times < mostTimes)
        first->set("sent_again", times + 1);
    else
        requests.erase(first);
    // The new count is stored before anything goes out, so a game that ends while sending has
    // still used up one try.
    G::options->setDueRequests(due);
    for (const Value& request : requests)
        if (isOwn(request)) sendDue(request);
}

void Requests::forgetDueRequests() {
    Value due = G::options->dueRequests();
    if (std::erase_if(due.edit(), isOwn) > 0) G::options->setDueRequests(due);
}

// An effect that is active already is not pushed a second time when the request is repeated.
void Requests::sendDue(const Value& request) {
    for (const Value& effect : request["effects"].items())
        if (!G::isEffectActive(effect.text())) G::globalEffects.push(effect);
    sendRecorded(request["type"].text(), request["action"].text(), request["data"]);
}

// --- Parts of requests

Value Requests::at(TileCoords tile, Value data) {
    data.set("column", tile.column);
    data.set("row", tile.row);
    return data;
}

// Hours ahead of UTC.
Value Requests::timezone() { return {{"timezone", -platform::Clock::minutesBehindUtc() / 60.0}}; }

}  // namespace fern
