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

constexpr double gap = 14, cardHeight = 226, widestCard = 190;

}  // namespace

Ref<MobilePopupWindow> MobileNotificationRewardPopup::create(const Value& arguments) {
    return make<MobileNotificationRewardPopup>(arguments[0].toText(), arguments[1]);
}

MobileNotificationRewardPopup::MobileNotificationRewardPopup(std::string notificationType, Value rewards)
    : notificationType_(std::move(notificationType)), rewards_(std::move(rewards)) {
    addLandscape(*this, getScreenArea().grown(2), {.picture = "page_day"});
    addStretched(*this, "card", {-360, -296, 720, 150});
    addText("heading_large", {-340, -286, 680, 70}, G::cnt->getLockit(titleText), {.vAlign = IText::MIDDLE});
    addText("ink", {-340, -216, 680, 60}, G::cnt->getLockit(thanksText), {.vAlign = IText::MIDDLE});
    addCards();
    addButton("ok", "button_mobile_green_ipad", {0, 290}, G::cnt->getLockit(okText),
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
