#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

class Packet;

// The one control of a card or a tooltip, around its middle: the buy button with the price and its discount, the
// button that buys a lock off, or the tick of what the player has enough of.
class BuyArea : public GUIContainer {
public:
    struct Terms {
        std::string productId;
        Ref<Packet> price;
        std::string priceSuffix;
        bool limitReached;
        Callback<> buy;
        Callback<> unlock;
        Point starPlace;
        bool isPlaced = true;  // on the map, which has to be the player's own
        double width = 286;    // of its button
    };

    BuyArea(Terms terms, bool isLocked);
    ~BuyArea() override;

    static Ref<Packet> findUnlockPacket(std::string_view productId);  // empty when its lock is not for sale
    static Ref<GUIContainer> addDiscountStar(GUIContainer& parent, const Packet& price, Point place);  // if it has one

    void setLocked(bool isLocked);
    const Ref<Packet>& unlockPacket() const { return unlockPacket_; }  // whose price it shows
    bool hasButtonAt(double stageX, double stageY) const;              // one that takes taps

private:
    void addControl(std::string_view name, std::string_view style, Packet& packet, const Callback<>& action);
    void updatePrice();

    const Terms terms_;
    bool isLocked_ = false;  // the star would cover the reason
    Ref<Packet> unlockPacket_;
    Ref<GUIButton> button_;
    Ref<GUIContainer> discountStar_;
};

}  // namespace fern
