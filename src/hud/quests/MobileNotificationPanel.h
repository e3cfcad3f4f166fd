#pragma once

#include "hud/quests/AbstractNotification.h"

namespace fern {

// Placeholder: the column of quest icons.
class MobileNotificationPanel : public GUIContainer {
public:
    Ref<AbstractNotification> addNotification(std::string_view, std::string_view, const Callback<>& actionOnClick) {
        const auto icon = make<AbstractNotification>();
        icon->actionOnClick = actionOnClick;
        return icon;
    }
    void updateChapterNotification() {}
};

}  // namespace fern
