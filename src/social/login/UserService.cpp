/*
 * Answers user records from the player's store or from the network, and posts achievements. A
 * fetched record is stored before it is answered, so that a later request can be met from the
 * store; a malformed id takes the failure path without reaching the network.
 */
#include "social/login/UserService.h"

#include "social/network/SocialNetwork.h"

namespace fern {

void UserService::getUserData(const std::string& userId, const Callback<const Value&>& answer) {
    if (const Value known = player_->getUserData(userId); known.isObject()) return answer(known);
    if (!SocialNetwork::isPlainId(userId)) return onUserData({}, {{"message", "That is no user's id."}}, answer);
    SocialNetwork::instance().api("/" + userId, bind(this, &UserService::onUserData, answer));
}

void UserService::onUserData(const Value& user, const Value& failure, const Callback<const Value&>& answer) {
    // The id decides, not the failure: a record with a plain id is kept and answered even if a
    // failure comes with it, which is then reported too.
    const bool isUser = SocialNetwork::isPlainId(user["id"].toText());
    if (isUser) player_->addUserData(user);
    answer(isUser ? user : Value());
    if (!isUser || failure.isTrue()) bus_->fail(failure);
}

void UserService::reportAchievement(const std::string& link) {
    const auto onPosted = [this](const Value& result, const Value& failure) {
        if (failure.isTrue()) bus_->fail(result, failure);
    };
    SocialNetwork::instance().api("/me/achievements", bind(this, onPosted), {{"achievement", link}}, "POST");
}

}  // namespace fern
