#pragma once

#include <set>

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

class Packet;
class ResourceContainer;

// The bank: packs of hearts, gold and runes in three columns. Above them lies at most one band: the offer for a player
// who has never paid, or else the running coupon.
class MobilePremiumShopPopup : public MobilePopupWindow {
public:
    static constexpr char FIRST_BUY_ID[] = "first_buy";
    static constexpr char COUPON[] = "coupon";

    static Ref<MobilePopupWindow> create(const Value& arguments);
    MobilePremiumShopPopup();
    ~MobilePremiumShopPopup() override;

    void handleClose() override;

private:
    Ref<PopupClosedEvent> getClosedEvent() const override;

    void addColumns();
    void update();
    static bool isFirstBuyOffered();
    Ref<GUIContainer> makeBand();

    void buySpecialOffer();
    void purchaseCompleted();
    void firstBuyDenied() { purchaseDenied(FIRST_BUY_ID); }
    void purchaseDenied(const std::string& deniedWhat) { deniedPurchases_.insert(deniedWhat); }

    std::vector<Ref<ResourceContainer>> resourcesContainers_;
    Ref<GUIContainer> specialOfferSlot_;
    Ref<Packet> packet_;  // the pack that the first-buy band sells
    std::set<std::string> deniedPurchases_;
};

}  // namespace fern
