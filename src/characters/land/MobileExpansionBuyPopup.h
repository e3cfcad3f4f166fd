#pragma once

#include "characters/land/ExpansionPopup.h"

namespace fern {

class Packet;

// Sells a piece of land, for hearts and gold or for runes.
class MobileExpansionBuyPopup : public ExpansionPopup {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);

    explicit MobileExpansionBuyPopup(const Value& land);  // its row
    ~MobileExpansionBuyPopup() override;

private:
    void addPrice();
    void updatePrice();
    void addPremiumPrice();
    void centerPrice();  // once the tutorial has hidden the other
    void askToBuyForPremium();
    void buy(bool usePrimaryCost);
    void purchaseCompleted();

    const std::string landId_;
    const Ref<Packet> packet_;
    Ref<GUIContainer> price_;
    Ref<GUIButton> buyButton_;
    Ref<GUIButton> premiumButton_;  // only with a price in runes
    bool isBought_ = false;
};

}  // namespace fern
