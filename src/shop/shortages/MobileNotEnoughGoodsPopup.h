#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

// Food is short: the tutor leads to the crops of the shop.
class MobileNotEnoughGoodsPopup : public MobilePopupWindow {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);

    MobileNotEnoughGoodsPopup();

private:
    void openShop();
};

}  // namespace fern
