#pragma once

#include "gui/windows/AskingWindow.h"
#include "shop/shortages/EnergySlot.h"

namespace fern {

class Packet;

// The card of an energy pack that is for sale.
class EnergySpecialSlot : public EnergySlot {
public:
    EnergySpecialSlot(std::string_view slotId, Point size);
    ~EnergySpecialSlot() override;

private:
    void showPrice();
    void askToBuy();
    void buy();

    const Ref<Packet> purchasePacket_;
    AskingWindow boughtIn_;
    Ref<GUIButton> buyButton_;  // none while the pack's lasting bonus is in effect
    Ref<GUIContainer> discountStar_;
};

}  // namespace fern
