#pragma once

#include "social/neighbours/IFriendBehaviour.h"

namespace fern {

// The player's friends on the social network who play too. They are gathered once, as soon as the player is logged in.
class FacebookFriendBehaviour : public IFriendBehaviour {
public:
    explicit FacebookFriendBehaviour(Callback<> gathered) : gathered_(std::move(gathered)) {}

    // What the player state knows of a user of the network, or a new record. Neither occupies a slot.
    static Ref<FriendData> getNeighbourData(std::string_view userId);

    void init() override;
    const std::vector<Ref<FriendData>>& getNeighbours() const override { return myNeighbours_; }

private:
    void requestFriends();
    void onPlayingFriends(const Value& friends);

    Callback<> gathered_;
    std::vector<Ref<FriendData>> myNeighbours_;
};

}  // namespace fern
