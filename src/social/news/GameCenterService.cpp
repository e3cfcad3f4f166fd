/*
 * Sends form posts to the news centre and keeps the inbox model in step with them. The inbox is
 * asked for only when no other post is open, and its reply counts only if the player has answered
 * nothing meanwhile. Whatever changes the model then announces both lists on the bus.
 */
#include "social/news/GameCenterService.h"

#include <algorithm>

#include "core/BuildConfig.h"
#include "core/log/Logger.h"
#include "platform/io/Formats.h"
#include "platform/io/HttpRequest.h"

namespace fern {

using platform::HttpRequest;

namespace {

FormFields formOf(const Value& variables) {
    FormFields fields;
    for (const auto [name, value] : variables.members()) {
        // A list becomes one field for each item: ids 5 and 7 under "receiversIDs" are sent as
        // receiversIDs[]=5 and receiversIDs[]=7. An empty list adds no field.
        if (!value.isList()) fields.emplace_back(name, value.toText());
        for (const Value& item : value.items()) fields.emplace_back(std::string(name) + "[]", item.toText());
    }
    return fields;
}

Value entriesOf(const Bytes& body) {
    try {
        return readJson(asText(body))["data"];
    } catch (const Error&) {
        // An unreadable reply yields no list, which onInbox() ignores, so the inbox stays as it
        // was.
        return {};
    }
}

void logFailure(const platform::HttpFailure& failure) { Logger::debug("error:" + std::to_string(failure.code)); }

}  // namespace

GameCenterService::GameCenterService(const SocialParts& parts) : SocialService(parts) {}

GameCenterService::~GameCenterService() = default;

HttpRequest& GameCenterService::post(const Value& variables) {
    FormFields fields = formOf(variables);
    fields.emplace_back("token", token_);

    // posts_ holds the requests while they are open. Finished ones are dropped before the new one
    // joins, since that has yet to be sent.
    std::erase_if(posts_, [](const Ref<HttpRequest>& earlier) { return !earlier->isOpen(); });
    HttpRequest& request = *posts_.emplace_back(make<HttpRequest>());
    request.failed.add(unowned(logFailure));
    request.send({.url = BuildConfig::newsCenterURL,
                  .method = "POST",
                  .body = writeForm(fields),
                  .contentType = "application/x-www-form-urlencoded"});
    return request;
}

// After what is still under way, or the list would hold what that answers.
void GameCenterService::getRequests() {
    if (token_.empty()) throw Error("NC token needed");
    // Waits for one open post at a time. Whether it succeeds or fails, this method runs again and
    // looks for the next.
    const auto open = std::ranges::find_if(posts_, &HttpRequest::isOpen);
    if (open != posts_.end()) {
        (*open)->completed.addOnce(bind(this, &GameCenterService::getRequests));
        (*open)->failed.addOnce(bind(this, &GameCenterService::getRequests));
        return;
    }
    // Cleared before the post, so that an answer given from here on marks the coming reply as
    // outdated.
    isListOutdated_ = false;
    post({{"action", "requestsList"}}).completed.add(bind(this, &GameCenterService::onInbox));
}

// Only a longer list is news.
void GameCenterService::onInbox(const Bytes& body) {
    if (isListOutdated_) return getRequests();
    const Value entries = entriesOf(body);
    // With 3 entries known, a reply of 3 changes nothing and one of 4 replaces them. Before the
    // first fill the count is -1, so even an empty list is taken and announced.
    if (!entries.isList() || int(entries.size()) <= model_.getRequestsAndGiftsCount()) return;
    model_.setRequestsAndGifts(entries);
    announce();
}

void GameCenterService::forgetRequests() {
    model_.setRequestsAndGifts(Value::list());
    announce();
}

void GameCenterService::acceptRequest(const std::string& id) {
    post({{"action", "computeRequest"}, {"requestID", id}, {"userName", classicEscape(player_->getPlayerName())}});
    remove(id);
}

void GameCenterService::deleteRequest(const std::string& id) {
    post({{"action", "deleteRequest"}, {"requestID", id}});
    remove(id);
}

void GameCenterService::remove(const std::string& id) {
    // The entry leaves the model without waiting for the server. An inbox reply already under way
    // may still contain it and, being longer than the shortened list, would bring it back; the
    // flag makes onInbox() ask again instead.
    isListOutdated_ = true;
    model_.removeRequest(id);
    announce();
}

void GameCenterService::announce() { bus_->inboxUpdated.dispatch(model_.getRequests(), model_.getGifts()); }

}  // namespace fern
