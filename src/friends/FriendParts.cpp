/*
 * Builds the pieces that several friend windows share: a framed portrait, a level star, a sent
 * mark and a window frame with a back button. Each of the three small pieces becomes a group of
 * its own inside the parent, so one Place moves or scales the whole, and the offsets within count
 * from the group's origin. The window frame is added straight to the window instead.
 */
#include "friends/FriendParts.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "friends/MobileFriendAvatar.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/MobilePopupManager.h"

namespace fern::FriendParts {

namespace {
constexpr int backText = 3422;
constexpr int sentText = 4654;
}  // namespace

Ref<GUIContainer> addFramedAvatar(GUIContainer& parent, std::string_view playerId, const GUIContainer::Place& place) {
    const Ref<GUIContainer> portrait = parent.addGroup(place);
    // The last pixels of a face, on the right and below, are empty.
    const auto avatar = portrait->add(make<MobileFriendAvatar>(playerId, 105, 105), {1, 1});
    // Added after the face so that it lies on top of it. With the mouse left on, it would take the
    // taps meant for the avatar below.
    portrait->addImage("face_frame", {0, 0, 0.93})->setMouseEnabled(false);
    return avatar;
}

Ref<GUIContainer> addLevelStar(GUIContainer& parent, int level, const GUIContainer::Place& place) {
    const Ref<GUIContainer> star = parent.addGroup(place);
    star->addImage("upper_bar_xp");
    star->addText("upperbar_number", {-24, -14, 48, 32}, std::to_string(level), {.vAlign = IText::MIDDLE});
    star->setMouseEnabled(false);
    return star;
}

Ref<GUIContainer> addSentMark(GUIContainer& parent, const GUIContainer::Place& place) {
    const Ref<GUIContainer> mark = parent.addGroup(place);
    mark->addImage("thick_green_ipad", {-90, 0, 0.8});
    mark->addText("condition_done", {-56, -24, 180, 48}, G::cnt->getLockit(sentText),
                  {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE});
    return mark;
}

void addFrameWithBackButton(MobilePopupWindow& window, int titleText, const Callback<>& back) {
    addBoardFrame(window, {.title = titleText, .closeButton = false});
    // x counts from the middle of the window, so edge is its right side and -edge its left: the
    // close button sits 60 inside the one, the back button starts 24 inside the other.
    const double edge = window.getEffectivePopupWidth() / 2;
    window.add(make<GUIXButton>("mobile", bind(&window, &MobilePopupWindow::handleClose), false), {edge - 60, -286});
    window.addButton("back", "button_mobile_blue_ipad", buttonPlace({24 - edge, -315, 152, 60}),
                     G::cnt->getLockit(backText), back, {.closesCurrentPopup = true});
}

void backToFriendsList() { G::popwMgr->removeCurrentPopupAndShowNew(PopupEnum::FRIENDS_LIST_POPUP); }

}  // namespace fern::FriendParts
