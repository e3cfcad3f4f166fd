#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

class FriendData;
class GroupsContainer;
class ListDrag;

// The friends list: ways to invite, the friends from the social network, and the neighbours of the game.
class MobileSocialPopup : public MobilePopupWindow {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);
    explicit MobileSocialPopup(int headerLockit);
    ~MobileSocialPopup() override;

    void handleClose() override;

private:
    void addList();
    void addHomeButton();
    void updateGroups();
    void markTraders(const Value& answer);
    void goHome();

    const Ref<FriendData> tutor_;
    Ref<ListDrag> drag_;
    Ref<GroupsContainer> socialGroup_, inGameGroup_;
};

}  // namespace fern
