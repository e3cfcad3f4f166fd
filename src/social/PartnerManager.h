#pragma once

#include <string>

#include "platform/base/Signal.h"
#include "platform/base/Value.h"
#include "social/Friends.h"

namespace fern {

// Owns the neighbours, and passes on what the server says of friends and purchases.
class PartnerManager : public Object {
public:
    static constexpr bool isPelloryPartner = true;  // premium items are placed before they are paid

    const Ref<Friends> friends = make<Friends>();
    const std::string premiumIconId = "currency_magic_rune";
    Signal<const std::string&, const std::string&> friendHired;  // building, friend
    Signal<> buySuccessfull;

    Ref<FriendData> getFriendData(std::string_view id) { return friends->getFriendData(id); }
    void updateNeighboursLevels(const Value& rows) { friends->updateNeighboursLevels(rows); }
    std::string getDefaultFriendAvatar() const { return std::string(FriendData::DEFAULT_AVATAR); }
    void requestMorePremium(int price = 0);
};

}  // namespace fern
