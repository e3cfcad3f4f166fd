#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

// What a notification has promised to a player who comes back. It falls at the hero's feet once the window is gone.
class MobileNotificationRewardPopup : public MobilePopupWindow {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);
    MobileNotificationRewardPopup(std::string notificationType, Value rewards);

    void destroy() override;

private:
    void addCards();
    void addBalloons(double rowEnd);

    const std::string notificationType_;
    Value rewards_;  // until they have fallen
};

}  // namespace fern
