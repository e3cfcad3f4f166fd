#include "publisher/notifications/MobileNotificationRewardPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/drops/DropManager.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/RewardPicture.h"
#include "link/ClientToServer.h"

namespace fern {

namespace {

constexpr int titleText = 4531;
constexpr int thanksText = 4532;
constexpr int okText = 159;

constexpr double cardPitch = 209;
constexpr double roomForCards = 976;

}  // namespace

Ref<MobilePopupWindow> MobileNotificationRewardPopup::create(const Value& arguments) {
    return make<MobileNotificationRewardPopup>(arguments[0].toText(), arguments[1]);
}

MobileNotificationRewardPopup::MobileNotificationRewardPopup(std::string notificationType, Value rewards)
    : notificationType_(std::move(notificationType)), rewards_(std::move(rewards)) {
    addBackdrop(*this, {.skyline = "village_brown"});
    addText("level_up", {-440, -270, 880, 70}, G::cnt->getLockit(titleText));
    addText("information", {-400, -190, 800, 70}, G::cnt->getLockit(thanksText));
    addCards();
    addButton("ok", "button_mobile_green_ipad", {0, 270}, G::cnt->getLockit(okText),
              bind(this, &MobileNotificationRewardPopup::handleClose));
    center();
    // The state of the next village holds them already.
    G::c2s->gameWillReload.addOnce(bind(this, [this] { rewards_ = {}; }));
}

void MobileNotificationRewardPopup::addCards() {
    const double width = cardPitch * double(rewards_.size());
    const Ref<GUIContainer> row = addGroup({0, 40, std::min(1.0, roomForCards / std::max(width, 1.0))});
    double x = (cardPitch - width) / 2;
    for (const Value& reward : rewards_.items()) {
        row->addImage("progress_card", {x, 0});
        row->add(make<RewardPicture>(reward, RewardLook{.amountStyle = {}}), {x, -32});
        row->addImage("progress_sash", {x, 64});
        row->addText("amount_2", {x - 70, 40, 140, 48}, reward["amount"].toText(), {.vAlign = IText::MIDDLE});
        x += cardPitch;
    }
}

void MobileNotificationRewardPopup::destroy() {
    const Ref<MobileNotificationRewardPopup> alive = this;
    MobilePopupWindow::destroy();
    if (const Value rewards = std::exchange(rewards_, {}); rewards.isList())
        G::dropMgr->dropOnHero(rewards, notificationType_);
}

}  // namespace fern
