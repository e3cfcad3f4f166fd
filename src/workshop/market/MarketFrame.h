#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

// What the market's two windows look like.
struct MarketFrame {
    static void addBackdrop(MobilePopupWindow& window, int titleText);
};

}  // namespace fern
