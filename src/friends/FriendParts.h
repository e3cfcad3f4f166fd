#pragma once

#include "gui/windows/MobilePopupWindow.h"

// What several windows about friends show alike.
namespace fern::FriendParts {

// A picture in a wooden frame, 118 x 118 in all. Gives the picture, which alone takes taps.
Ref<GUIContainer> addFramedAvatar(GUIContainer& parent, std::string_view playerId, const GUIContainer::Place& place);
Ref<GUIContainer> addLevelStar(GUIContainer& parent, int level, const GUIContainer::Place& place);
// A tick with the word that an invitation has gone out.
Ref<GUIContainer> addSentMark(GUIContainer& parent, const GUIContainer::Place& place);
// Backdrop and title bar, with a back button in the bar that has the back key in place of the close button.
void addFrameWithBackButton(MobilePopupWindow& window, int titleText, const Callback<>& back);

void backToFriendsList();

}  // namespace fern::FriendParts
