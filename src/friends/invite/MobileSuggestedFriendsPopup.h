#pragma once

#include "core/PerGame.h"
#include "friends/grid/MobileChooseVillageToVisitPopup.h"
#include "gui/windows/AskingWindow.h"

namespace fern {

// The players of the server's answer "proposed_players".
class MobileSuggestedFriendsPopup : public MobileChooseVillageToVisitPopup {
public:
    static void askServer();
    static void onAnswer(const Value& proposal);  // opens it in place of the window that has asked

    static Ref<MobilePopupWindow> create(const Value& arguments);
    explicit MobileSuggestedFriendsPopup(const Value& proposal);

private:
    Friends::List getFriends() override;
    Ref<MobileVillageSlot> createSlot(const Ref<FriendData>& player) override;
    void setupNoFriendsLayout() override;

    inline static AskingWindow& asked_ = perGame<AskingWindow>();

    const Value proposal_;
};

}  // namespace fern
