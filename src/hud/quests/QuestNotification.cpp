/*
 * Runs a callback when its icon is tapped, after hiding the tip, and lets go of that callback when
 * it is destroyed.
 */
#include "hud/quests/QuestNotification.h"

namespace fern {

QuestNotification::QuestNotification(std::string_view id, std::string_view imageName, Callback<> actionOnClick)
    : AbstractNotification(id, imageName), actionOnClick_(std::move(actionOnClick)) {
    addListener("touchTap", bind(this, &QuestNotification::onTap));
}

void QuestNotification::onTap() {
    hideTip();
    actionOnClick_();
}

void QuestNotification::destroy() {
    actionOnClick_ = nullptr;
    AbstractNotification::destroy();
}

}  // namespace fern
