#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

// Placeholder: the shop.
class MobileShopPopup : public MobilePopupWindow {
public:
    void switchTab(std::string_view, std::string_view) {}
};

}  // namespace fern
