#include "hud/quests/QuestNotification.h"

#include "hud/quests/MobileNotificationTip.h"

namespace fern {

QuestNotification::QuestNotification(std::string_view id, std::string_view imageName, Callback<> actionOnClick)
    : AbstractNotification(id, imageName), actionOnClick_(std::move(actionOnClick)) {
    addListener("touchTap", bind(this, &QuestNotification::onTap));
}

void QuestNotification::onTap() {
    tip_->setVisible(false);
    actionOnClick_();
}

void QuestNotification::destroy() {
    actionOnClick_ = nullptr;
    AbstractNotification::destroy();
}

}  // namespace fern
