#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

// The village has become happier, and may have more buildings. When it closes, its house flies to the top bar.
class MobileHappinessLevelUpPopup : public MobilePopupWindow {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);
    explicit MobileHappinessLevelUpPopup(int bonusCount);
    ~MobileHappinessLevelUpPopup() override;

    void updateBonusCount(int amount);  // adds to it
    void handleClose() override;

private:
    void openShop();
    void flyHouse();

    int bonusCount_ = 0;
    Ref<GUITextField> bonus_;
    Ref<GUIImage> house_;
};

}  // namespace fern
