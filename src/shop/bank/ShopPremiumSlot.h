#pragma once

#include "gui/widgets/GUIContainer.h"
#include "gui/windows/AskingWindow.h"

namespace fern {

class BaseOffer;
class Packet;
class SpecialOffer;

// A card of the bank: a pack with its price, and what running offers add to it.
class ShopPremiumSlot : public GUIContainer {
public:
    ShopPremiumSlot(const Value& row, double width, Callback<> deniedCallback);
    ~ShopPremiumSlot() override;

private:
    void update();
    void addAmounts(GUIContainer& face) const;
    void addBonus(GUIContainer& face) const;
    double chestSize() const;
    void addChest(GUIContainer& face);
    void chestTapped(const Value& quality);

    void buy();
    void didBuyPremiumResource();

    const double right_;  // its edges are that far from its middle
    const Value shopData_;
    const Value resourceData_;
    const Callback<> deniedCallback_;
    const Ref<Packet> packet_;
    Ref<BaseOffer> specialOffer_;
    Value chest_;  // a purchase brings it, too
    AskingWindow boughtIn_;
    Ref<GUIContainer> offerFace_;  // what changes with the offers
};

}  // namespace fern
