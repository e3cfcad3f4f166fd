/*
 * Shows the rewards of a notification as a centred row of cards, and hands them out when the
 * window is destroyed. They stay in rewards_ until destroy takes them and drops them on the hero,
 * together with the notification type. A coming reload of the game empties rewards_ first, so that
 * destroy then has nothing to drop.
 */
#include "publisher/notifications/MobileNotificationRewardPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/drops/DropManager.h"
#include "economy/RewardUtil.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Landscape.h"
#include "link/ClientToServer.h"
#include "progress/CelebrationPopup.h"

namespace fern {

namespace {

constexpr int titleText = 4531;
constexpr int thanksText = 4532;
constexpr int okText = 159;

constexpr double gap = 14, cardHeight = 300, widestCard = 260;

}  // namespace

Ref<MobilePopupWindow> MobileNotificationRewardPopup::create(const Value& arguments) {
    return make<MobileNotificationRewardPopup>(arguments[0].toText(), arguments[1]);
}

MobileNotificationRewardPopup::MobileNotificationRewardPopup(std::string notificationType, Value rewards)
    : notificationType_(std::move(notificationType)), rewards_(std::move(rewards)) {
    addLandscape(*this, getValley(*this), {.picture = "page_day"});
    addTitleBar(*this, {.title = titleText, .closeButton = false});
    addStretched(*this, "card", {-300, -216, 600, 84});
    addText("ink", {-284, -208, 568, 68}, G::cnt->getLockit(thanksText), {.vAlign = IText::MIDDLE});
    addCards();
    for (const double side : {-1.0, 1.0}) addImage("grass_shadow_ipad", {260 * side, 342, 0.8});
    addImage("squirrel_portrait_connection", {-260, 280, 0.72});
    addImage("reward_gift", {260, 278, 0.9});
    addButton("ok", "button_mobile_green_ipad", buttonPlace({-150, 264, 300, 84}), G::cnt->getLockit(okText),
              bind(this, &MobileNotificationRewardPopup::handleClose));
    center();
    // The state of the next village holds them already.
    G::c2s->gameWillReload.addOnce(bind(this, [this] { rewards_ = {}; }));
}

void MobileNotificationRewardPopup::addCards() {
    // Counts at least 1, so an empty list does not divide by zero below.
    const double count = double(std::max<std::size_t>(1, rewards_.size()));
    // Cards shrink when the row would outgrow the page. On a page 1000 wide, five get (1000 - 56)
    // / 5 = 188.8 each, while three could have 324 and are held to 260.
    const double width = std::min(widestCard, (getPage(*this).width - gap * (count - 1)) / count);
    // The left end of a row centred on 0: three cards of 260 take 3 * 274 - 14 = 808, so x starts
    // at -404 and the row ends at 404.
    double x = -(count * (width + gap) - gap) / 2;
    addBalloons(-x);
    for (const Value& reward : rewards_.items()) {
        CelebrationPopup::addRewardCard(*this, {x, -104, width, cardHeight}, RewardUtil::getRewardImageName(reward),
                                        RewardUtil::getRewardName(reward), "x" + reward["amount"].toText());
        x += width + gap;
    }
}

// Two beside each end of the row, where there is room for them.
void MobileNotificationRewardPopup::addBalloons(double rowEnd) {
    if (getPage(*this).right() - rowEnd < 240) return;
    addImage("balloon_red", {-rowEnd - 70, 6, 1.2});
    addImage("balloon_blue", {-rowEnd - 170, 44, 1.2});
    addImage("balloon_yellow", {rowEnd + 70, 28, 1.2});
    addImage("balloon_violet", {rowEnd + 170, -4, 1.2});
}

void MobileNotificationRewardPopup::destroy() {
    // Keeps the window alive through the base call, which may let go of the last reference; the
    // members are still read after it.
    const Ref<MobileNotificationRewardPopup> alive = this;
    MobilePopupWindow::destroy();
    // Emptying rewards_ before the drop means that a second call would not hand them out again.
    if (const Value rewards = std::exchange(rewards_, {}); rewards.isList())
        G::dropMgr->dropOnHero(rewards, notificationType_);
}

}  // namespace fern
