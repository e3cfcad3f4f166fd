/*
 * Lays out wooden signs for the friends list, the way home, the present host and the next friend
 * to visit. setupGraphics() builds them with empty picture holders, and displayMode() fills these
 * from the visit manager at each showing. deactivated() empties them again. The next friend's id
 * is kept between showing and tapping, so the tap leads to the friend whose picture is seen.
 */
#include "hud/modes/MobileFriendVisitMode.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "friends/MobileFriendAvatar.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/MobilePopupManager.h"
#include "platform/base/Utf.h"
#include "social/VisitManager.h"

namespace fern {

namespace {

constexpr int friendsText = 3422;
constexpr double frameScale = 0.572;

void showFriend(GUIContainer& holder, const std::string& id) {
    // Emptied first, so a new picture replaces the old one, and an empty id leaves the holder
    // bare.
    holder.removeAllChildren(true);
    if (!id.empty()) holder.add(make<MobileFriendAvatar>(id, 50, 50));
}

}  // namespace

MobileFriendVisitMode::MobileFriendVisitMode(double scale) : MobileMode(FRIEND_VISIT, scale) {}

MobileFriendVisitMode::~MobileFriendVisitMode() = default;

void MobileFriendVisitMode::setupGraphics() {
    const auto friends = addSign(fromRight(80, 70));
    // Child 0 is the log that addSign() has just put in; this sign needs it lower than the usual
    // 32.
    friends->getChildAt(0)->setPosition(1, 39);
    friends->addImage("button_friends_home")->addListener("touchTap", unowned([] {
                                                              G::popwMgr->addPopup(PopupEnum::FRIENDS_LIST_POPUP);
                                                          }));
    friendsLabel_ =
        friends->addText("hud_menu_friends", {-62, 4, 124, 37}, {}, {.vAlign = IText::MIDDLE, .multiline = false});

    const auto home = addSign(fromLeft(54, 56));
    home->containerId = "go_home";
    home->addImage("blank_sign")->addListener("touchTap", unowned([] { G::visitMgr->returnHome(); }));
    // The icon lies over the sign that listens, so it must let touches through.
    home->addImage("icon_gohome", {-2, 0})->setMouseEnabled(false);

    const auto current = addSign(fromLeft(155, 56));
    current->addImage("friend_avatar_border_big", {0, 0, frameScale});
    friendAvatar_ = current->addGroup();

    nextFriendSign_ = addSign(fromLeft(256, 56));
    nextFriendSign_->containerId = "next_friend";
    nextFriendSign_->addImage("friend_avatar_border_big", {0, 0, frameScale})
        ->addListener("touchTap", bind(this, &MobileFriendVisitMode::visitNextFriend));
    nextFriendAvatar_ = nextFriendSign_->addGroup();
    // The picture and the energy icon cover the frame with the listener, and neither may catch the
    // tap.
    nextFriendAvatar_->setMouseEnabled(false);
    nextFriendSign_->addImage("energy_friends_upper_bar", {31, -31, 0.5})->setMouseEnabled(false);
}

Ref<GUIContainer> MobileFriendVisitMode::addSign(Point place) {
    // The scale sits on the group, so what is added to a sign is placed in unscaled units.
    const auto sign = addGroup({place.x, place.y, scale_});
    sign->addImage("hud_wood_log_3", {0, 32});
    return sign;
}

void MobileFriendVisitMode::displayMode() {
    friendsLabel_->setText(toUpper(G::cnt->getLockit(friendsText)));
    showFriend(*friendAvatar_, G::visitMgr->visiteeId);
    nextFriendId_ = G::visitMgr->getNextFriendToVisit();
    showFriend(*nextFriendAvatar_, nextFriendId_);
    // With nobody left to visit the whole sign goes, not just its picture.
    nextFriendSign_->setVisible(!nextFriendId_.empty());
    setVisible(true);
}

void MobileFriendVisitMode::deactivated() {
    friendAvatar_->removeAllChildren(true);
    nextFriendAvatar_->removeAllChildren(true);
    setVisible(false);
    // The base class hears of it last, when the pictures are gone and the mode is hidden.
    MobileMode::deactivated();
}

// A copy, since the journey chooses the next friend anew.
void MobileFriendVisitMode::visitNextFriend() {
    if (!nextFriendId_.empty()) G::visitMgr->changeVillage(std::string(nextFriendId_));
}

}  // namespace fern
