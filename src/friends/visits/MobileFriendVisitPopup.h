#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

class FriendData;

// Greets the player in a friend's village, once a day, with what the visit brings. The server gives that by itself.
class MobileFriendVisitPopup : public MobilePopupWindow {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);
    static Ref<MobilePopupWindow> createForFirstVisit(const Value& arguments);
    static Ref<MobilePopupWindow> createForExtraAwards(const Value& arguments);  // its button asks for them

    MobileFriendVisitPopup(const std::string& friendId, const Value& awards, const Callback<>& confirmed = {});
    ~MobileFriendVisitPopup() override;

private:
    void showGreeting();
    void addAwards(const Value& awards);
    void addGift();

    const Ref<FriendData> friendData_;
    Ref<GUIContainer> greeting_;
};

}  // namespace fern
