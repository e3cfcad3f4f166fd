#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

// Announces the crop or fruit tree that a new building has opened, and leads to its card in the shop.
class MobileCropUnlockPopup : public MobilePopupWindow {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);
    MobileCropUnlockPopup(const Value& farmData, std::string_view table);

private:
    void addStage(int stage, double x);
    void openShop();

    const std::string plantId_;  // and the name of its clip
    const bool isCrop_;
};

}  // namespace fern
