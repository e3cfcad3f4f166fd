#pragma once

#include "friends/grid/MobileChooseVillageToVisitPopup.h"

namespace fern {

// The neighbours who work nowhere yet, of whom the player picks one.
class MobileChooseFriendToHirePopup : public MobileChooseVillageToVisitPopup {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);
    explicit MobileChooseFriendToHirePopup(Callback<std::string> hired);

private:
    Friends::List getFriends() override;
    Ref<MobileVillageSlot> createSlot(const Ref<FriendData>& player) override;
    void setupNoFriendsLayout() override;
    void hire(const std::string& friendId);
    void invite();

    const Callback<std::string> hired_;
};

}  // namespace fern
