#pragma once

#include "shop/cards/MobileShopSlot.h"

namespace fern {

// The card of a building, which is paid when it is placed. Its help button opens a tooltip.
class MobileBuildingShopSlot : public MobileShopSlot {
public:
    explicit MobileBuildingShopSlot(std::string_view id);

    // --- Its tooltip asks these too

    static bool isAtLimit(const Value& building);  // with those in the stash
    static std::string houseSlotLabel(const Packet& price);

    void dispose() override;
    void buy() override;
    void completeTransaction() override;

protected:
    void setupGraphics() override;
    bool limitCheck() const override { return isAtLimit(productData_); }
    std::string getPriceSuffix() const override;
    std::string getCountText() const override;
    std::string getOrboUnlockStat() const override;

private:
    void onStashChanged();
    void showTooltip();
};

}  // namespace fern
