/*
 * Builds the neighbour list from the network friends who play. init waits for the login when
 * needed, requestFriends asks the facade, and onPlayingFriends turns the rows into records and
 * then calls gathered_, even if the list is empty.
 */
#include "social/neighbours/FacebookFriendBehaviour.h"

#include "core/Config.h"
#include "core/G.h"
#include "publisher/OrboIntegration.h"
#include "social/Facebook.h"

namespace fern {

Ref<FriendData> FacebookFriendBehaviour::getNeighbourData(std::string_view userId) {
    const std::string id = Config::convertToPortalPartner(userId);
    for (const Value& entry : G::playerState["neighbours_info"].items()) {
        if (entry["id"].text() != id) continue;
        const auto data = make<FriendData>(entry);
        data->occupiedSlot.clear();
        return data;
    }
    // Reached whenever the player state has no entry for the user, so asking twice for the same
    // stranger reports twice.
    G::orboIntegration->report("ce_add_friend", {"facebook"});
    return FriendData::getEmptyFriendData(id);
}

void FacebookFriendBehaviour::init() {
    if (G::facebook->isLoggedIn()) return requestFriends();
    G::facebook->bindingConfirmed.addOnce(bind(this, &FacebookFriendBehaviour::requestFriends));
}

void FacebookFriendBehaviour::requestFriends() {
    // The listener is added before the request, so an answer that comes during the call is not
    // missed.
    G::facebook->addContextListener(Facebook::PLAYING_FRIENDS, bind(this, &FacebookFriendBehaviour::onPlayingFriends));
    G::facebook->requestPlayingFriends();
}

void FacebookFriendBehaviour::onPlayingFriends(const Value& friends) {
    G::facebook->removeContextListener(Facebook::PLAYING_FRIENDS,
                                       bind(this, &FacebookFriendBehaviour::onPlayingFriends));
    myNeighbours_.clear();
    for (const Value& row : friends.items()) {
        // The user stands under "id" or "uid", and "id" wins when both are set. The player's own
        // row is dropped below.
        const std::string userId = row[row["id"].isTrue() ? "id" : "uid"].toText();
        if (G::playerState["server_player_id"].text() != Config::convertToPortalPartner(userId))
            myNeighbours_.push_back(getNeighbourData(userId));
    }
    gathered_();
}

}  // namespace fern
