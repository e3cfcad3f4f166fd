#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

class EditableTextField;

// The player's code with ways to pass it on, and a field for a friend's.
class MobileCodeInvitePopup : public MobilePopupWindow {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);
    MobileCodeInvitePopup();
    ~MobileCodeInvitePopup() override;

private:
    void addCard(const Rectangle& card, std::string_view picture, int headingText);
    void addOwnCode(const Rectangle& card);
    void addFriendsCode(const Rectangle& card);
    void invite();
    void onResponse(const Value& response);
    void hideMarks();

    Ref<EditableTextField> field_;
    Ref<GUIContainer> sentMark_, invalidMark_;
};

}  // namespace fern
