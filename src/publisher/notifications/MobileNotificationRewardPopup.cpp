#include "publisher/notifications/MobileNotificationRewardPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/drops/DropManager.h"
#include "economy/RewardUtil.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "link/ClientToServer.h"
#include "progress/CelebrationPopup.h"

namespace fern {

namespace {

constexpr int titleText = 4531;
constexpr int thanksText = 4532;
constexpr int okText = 159;

constexpr double gap = 14, cardHeight = 226, widestCard = 190;

}  // namespace

Ref<MobilePopupWindow> MobileNotificationRewardPopup::create(const Value& arguments) {
    return make<MobileNotificationRewardPopup>(arguments[0].toText(), arguments[1]);
}

MobileNotificationRewardPopup::MobileNotificationRewardPopup(std::string notificationType, Value rewards)
    : notificationType_(std::move(notificationType)), rewards_(std::move(rewards)) {
    addBackdrop(*this, {.skyline = "village_brown"});
    addText("heading_large", {-440, -250, 880, 70}, G::cnt->getLockit(titleText));
    addText("ink", {-400, -170, 800, 60}, G::cnt->getLockit(thanksText));
    addCards();
    addButton("ok", "button_mobile_green_ipad", buttonPlace({-140, 240, 280, 76}), G::cnt->getLockit(okText),
              bind(this, &MobileNotificationRewardPopup::handleClose));
    center();
    // The state of the next village holds them already.
    G::c2s->gameWillReload.addOnce(bind(this, [this] { rewards_ = {}; }));
}

void MobileNotificationRewardPopup::addCards() {
    const double count = double(std::max<std::size_t>(1, rewards_.size()));
    const double width = std::min(widestCard, (getPage(*this).width - gap * (count - 1)) / count);
    double x = -(count * (width + gap) - gap) / 2;
    for (const Value& reward : rewards_.items()) {
        CelebrationPopup::addRewardCard(*this, {x, -80, width, cardHeight}, RewardUtil::getRewardImageName(reward),
                                        reward["amount"].toText());
        x += width + gap;
    }
}

void MobileNotificationRewardPopup::destroy() {
    const Ref<MobileNotificationRewardPopup> alive = this;
    MobilePopupWindow::destroy();
    if (const Value rewards = std::exchange(rewards_, {}); rewards.isList())
        G::dropMgr->dropOnHero(rewards, notificationType_);
}

}  // namespace fern
