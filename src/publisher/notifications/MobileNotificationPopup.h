#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

// Invites the player to allow notifications, for a reward.
class MobileNotificationPopup : public MobilePopupWindow {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);
    MobileNotificationPopup();
    ~MobileNotificationPopup() override;

    void remove() override;

private:
    void setDontAskAgain(bool ticked);

    Ref<GUIImage> tick_;
};

}  // namespace fern
