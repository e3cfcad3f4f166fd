#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "platform/base/Signal.h"
#include "platform/base/Value.h"

namespace fern {

// What the game knows of another player: a neighbour, the tutor, a row of a ranking, or the player on the social
// network.
class FriendData : public Object {
public:
    static constexpr std::string_view DEFAULT_AVATAR = "default_friend_img";

    explicit FriendData(const Value& entry = {});  // of the player state's "neighbours_info"
    static Ref<FriendData> getEmptyFriendData(std::string_view friendId);
    // For sorting: higher levels first.
    static bool levelComparator(const Ref<FriendData>& a, const Ref<FriendData>& b) { return a->level > b->level; }

    std::string id;
    int energy = 0;  // what the player has left for helping in this village
    std::int64_t lastEnergyReplenishTime = 0;
    int level = 0;  // 0 while it is not known
    std::vector<std::string> hiredInBuildings;
    std::int64_t lastRequestTime = 0;
    std::string occupiedSlot;  // a row of "c_friend_slots", or empty
    std::int64_t lastActionTime = 0;
    int rankingPoints = 0;
    int calculatedPoints = 0;
    int rankingPlace = 0;
    std::string avatar;  // a picture's name or address; empty until it is asked for

    // What the social network says, else the nick, else a word for somebody without one.
    std::string name() const;
    std::string firstName() const;
    void setName(const Value& nick) { nick_ = nick.isMissing() ? "" : nick.toText(); }
    std::string strippedId() const;  // on the social network
    bool isFacebookFriend() const { return id.starts_with("AP"); }
    std::string getWorkPlace() const { return hiredInBuildings.empty() ? "" : hiredInBuildings.front(); }
    bool isActionAvailable() const;

    bool isNameAndAvatarFilled() const { return !avatar.empty(); }
    void callWhenNameAndAvatarFilled(const Callback<>& callback);
    void fillNameAndAvatar(const Callback<>& callback);

    void takeDeeds(const Value& entry);  // what the player has had from them, by the player state
    void updateData(const Value& info);  // a row of "set_friend_info"
    Ref<FriendData> clone() const;

private:
    void onUserData(const Value& user);

    std::string nick_;
    std::string networkFirstName_, networkLastName_;  // empty until a look-up has succeeded
    Signal<> filled_;
    bool lookingUp_ = false;
};

}  // namespace fern
