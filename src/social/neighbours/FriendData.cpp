/*
 * Holds one player's record, filled from three sides: the player state through the constructor and
 * takeDeeds, info rows through updateData, and the social network through a look-up of name and
 * picture. A set avatar marks the look-up as done, and callers who arrive while it runs share its
 * one answer through filled_.
 */
#include "social/neighbours/FriendData.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/G.h"
#include "core/time/TimeManager.h"
#include "social/Facebook.h"

namespace fern {

namespace {
constexpr int namelessText = 4644;
constexpr int newNeighbourEnergy = 5;
constexpr std::size_t socialPrefixLength = 6;  // "AP-GP-"
}  // namespace

FriendData::FriendData(const Value& entry)
    : id(entry["id"].toText()), energy(entry["energy"].toInt()),
      lastEnergyReplenishTime(entry["last_energy_replenish_time"].toInt64()) {
    takeDeeds(entry);
    if (!entry["occupied_slot"].isMissing()) occupiedSlot = entry["occupied_slot"].toText();
}

Ref<FriendData> FriendData::getEmptyFriendData(std::string_view friendId) {
    return make<FriendData>(Value{{"id", friendId}, {"energy", newNeighbourEnergy}});
}

std::string FriendData::name() const {
    return networkFirstName_.empty() ? firstName() : networkFirstName_ + " " + networkLastName_;
}

std::string FriendData::firstName() const {
    if (!networkFirstName_.empty()) return networkFirstName_;
    return nick_.empty() ? G::cnt->getLockit(namelessText) : nick_;
}

// "AP-GP-123" becomes "123". The min keeps substr from throwing on an id shorter than the prefix,
// which gives an empty text. Other ids lose six characters too, so check isFacebookFriend first.
std::string FriendData::strippedId() const { return id.substr(std::min(id.size(), socialPrefixLength)); }

bool FriendData::isActionAvailable() const {
    const std::int64_t refill = G::cnt->getParameter("pez_regeneration_timeout").toInt64();
    // The stored energy is not raised when the time is up, so both are tested: with a last refill
    // at 1000 and a timeout of 3600, a player at 0 is available from 4600 on.
    return energy > 0 || lastEnergyReplenishTime + refill <= G::timeMgr->getCurrentTime();
}

void FriendData::callWhenNameAndAvatarFilled(const Callback<>& callback) {
    isNameAndAvatarFilled() ? callback() : fillNameAndAvatar(callback);
}

void FriendData::fillNameAndAvatar(const Callback<>& callback) {
    if (!isFacebookFriend()) {
        avatar = DEFAULT_AVATAR;
        return callback();
    }
    // Added before the look-up starts, in case getUserData answers during the call.
    filled_.addOnce(callback);
    if (!std::exchange(lookingUp_, true)) G::facebook->getUserData(strippedId(), bind(this, &FriendData::onUserData));
}

// A look-up that has failed brings nothing.
void FriendData::onUserData(const Value& user) {
    lookingUp_ = false;
    // Without the fallback a failed look-up would leave the avatar empty, which counts as not
    // filled, and callWhenNameAndAvatarFilled would start over each time.
    avatar = user["pic_square"].isTrue() ? user["pic_square"].text() : DEFAULT_AVATAR;
    if (user.has("first_name")) {
        networkFirstName_ = user["first_name"].toText();
        networkLastName_ = user["last_name"].toText();
    }
    filled_.dispatch();
}

void FriendData::takeDeeds(const Value& entry) {
    lastRequestTime = entry["last_request_timestamp"].toInt64();
    // A later call replaces the list instead of adding to it.
    hiredInBuildings.clear();
    for (const Value& building : entry["hired_in_buildings"].items()) hiredInBuildings.push_back(building.toText());
}

void FriendData::updateData(const Value& info) {
    setName(info["nick"]);
    level = info["level"].toInt();
    lastActionTime = info["last_action"].toInt64();
    rankingPoints = info["event_ranking_points"].toInt();
    rankingPlace = info["event_ranking_place"].toInt();
}

// Copies field by field, so a new field reaches the clone only with a line here. Callbacks waiting
// in filled_ stay with the original, and a look-up it has running does not fill the clone.
Ref<FriendData> FriendData::clone() const {
    const auto copy = make<FriendData>();
    copy->id = id;
    copy->energy = energy;
    copy->lastEnergyReplenishTime = lastEnergyReplenishTime;
    copy->hiredInBuildings = hiredInBuildings;
    copy->lastRequestTime = lastRequestTime;
    copy->level = level;
    copy->nick_ = nick_;
    copy->networkFirstName_ = networkFirstName_;
    copy->networkLastName_ = networkLastName_;
    copy->avatar = avatar;
    copy->rankingPoints = rankingPoints;
    copy->calculatedPoints = calculatedPoints;
    copy->rankingPlace = rankingPlace;
    return copy;
}

}  // namespace fern
