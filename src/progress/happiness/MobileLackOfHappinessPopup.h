#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

// No further building is allowed until the village is happier: the tutor sends the player to the decorations.
class MobileLackOfHappinessPopup : public MobilePopupWindow {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);
    MobileLackOfHappinessPopup();

private:
    void openShop();
};

}  // namespace fern
