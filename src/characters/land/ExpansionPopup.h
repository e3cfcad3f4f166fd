#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

// What both windows of a piece of land show: its picture between banks of mist at the left, and its name at the right.
class ExpansionPopup : public MobilePopupWindow {
protected:
    // The column beneath the name.
    static constexpr int textLeft = -10, textWidth = 460;

    ExpansionPopup(int titleText, const Value& nameText);
};

}  // namespace fern
