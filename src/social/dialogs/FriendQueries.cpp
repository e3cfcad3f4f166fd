/*
 * Puts queries about friends and requests to the network and brings the answers into one form.
 * Named queries pass through query, which picks their rows out of the reply; deliver then reports
 * a failure on the bus and gives the asker a list or nothing. Cleaning up takes a second round of
 * calls, one for each row with a plain id.
 */
#include "social/dialogs/FriendQueries.h"

#include "core/BuildConfig.h"
#include "social/context/ForeignNames.h"
#include "social/network/SocialNetwork.h"

namespace fern {

void FriendQueries::announcePlaying() {
    query("friends",
          "SELECT uid FROM user WHERE is_app_user = 1 AND uid IN (SELECT uid2 FROM friend WHERE uid1 = me())",
          bind(this, [this](const Value& rows) {
              if (rows.isList()) bus_->playingFriendsUpdated.dispatch(rows);
          }));
}

// Leaves out friends asked within the last expireTime_ seconds. With the default of 86'400,
// somebody asked 7'200 seconds ago is missing, and somebody asked 90'000 seconds ago is offered
// again. Invitations do not count as asks.
void FriendQueries::findAskable(const Rows& answer) {
    const std::string friends = "(SELECT uid1 FROM friend WHERE uid2 = me())";
    const std::string asked = "(SELECT recipient_uid FROM apprequest WHERE sender_uid = me() AND app_id = '" +
                              BuildConfig::portalAppId + "' AND recipient_uid IN " + friends +
                              " AND created_time > now() - " + std::to_string(expireTime_) + " AND data != 'invite')";
    query("friends",
          "SELECT uid, first_name, last_name FROM user WHERE is_app_user = 1 AND uid IN " + friends +
              " AND NOT uid IN " + asked,
          answer);
}

void FriendQueries::findInvitable(const Rows& answer) {
    // This reply is taken as the list itself, not as rows under a name, so it goes straight to
    // deliver.
    SocialNetwork::instance().api("/me/invitable_friends", bind(this, &FriendQueries::deliver, answer));
}

void FriendQueries::cleanRequests() {
    query("requests",
          "SELECT request_id, data FROM apprequest WHERE recipient_uid = me() AND app_id = '" +
              BuildConfig::cleanupAppId + "' AND data != 'invite' AND created_time < now() - " +
              std::to_string(expireTime_),
          bind(this, &FriendQueries::deleteRequests));
}

void FriendQueries::deleteRequests(const Value& rows) {
    const auto onDeleted = [this](const Value&, const Value& failure) {
        if (failure.isTrue()) bus_->fail(failure);
    };
    // The id becomes part of the path, so a row without a plain one is passed over. One failed
    // deletion does not hold back the others.
    for (const Value& row : rows.items())
        if (const std::string id = row["request_id"].toText(); SocialNetwork::isPlainId(id))
            SocialNetwork::instance().deleteObject("/" + id, bind(this, onDeleted));
}

void FriendQueries::query(const std::string& name, const std::string& text, const Rows& answer) {
    const auto onAnswer = [this, name, answer](const Value& result, const Value& failure) {
        deliver(result[name], failure, answer);
    };
    SocialNetwork::instance().multiQuery({{name, text}}, bind(this, onAnswer));
}

void FriendQueries::deliver(const Value& rows, const Value& failure, const Rows& answer) {
    if (!rows.isList()) bus_->fail(failure);
    for (const Value& user : rows.items()) shortenNames(user);
    answer(rows.isList() ? rows : Value());
}

}  // namespace fern
