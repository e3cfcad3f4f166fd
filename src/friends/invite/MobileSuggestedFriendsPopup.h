#pragma once

#include "friends/grid/MobileChooseVillageToVisitPopup.h"

namespace fern {

// The players of the server's answer "proposed_players".
class MobileSuggestedFriendsPopup : public MobileChooseVillageToVisitPopup {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);
    explicit MobileSuggestedFriendsPopup(const Value& proposal);

private:
    Friends::List getFriends() override;
    Ref<MobileVillageSlot> createSlot(const Ref<FriendData>& player) override;
    void setupNoFriendsLayout() override;

    const Value proposal_;
};

}  // namespace fern
