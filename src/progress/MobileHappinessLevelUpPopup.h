#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

// Placeholder: the window for a new level of happiness.
class MobileHappinessLevelUpPopup : public MobilePopupWindow {
public:
    void updateBonusCount(int) {}
};

}  // namespace fern
