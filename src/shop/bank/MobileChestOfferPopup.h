#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

class ChestSelectionSlot;

// What the three chests of the chest deal hold. It leads on to the bank, unless it lies on top of it.
class MobileChestOfferPopup : public MobilePopupWindow {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);
    MobileChestOfferPopup(const std::string& openAtChest, bool isOnTop);
    ~MobileChestOfferPopup() override;

private:
    void addBoard();
    void slotTapped(const std::string& quality);
    void showRewards(const std::string& quality);
    void btnTapped();

    std::vector<Ref<ChestSelectionSlot>> selectionSlots_;
    Ref<GUIContainer> rewardsContainer_;
};

}  // namespace fern
