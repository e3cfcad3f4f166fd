#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

// What the market's two windows look like.
struct MarketFrame {
    static void addBackdrop(MobilePopupWindow& window, int titleText);
    static void addBoard(GUIContainer& page);  // x from -440 to 440 and y from -210 to 300 are free on it
};

}  // namespace fern
