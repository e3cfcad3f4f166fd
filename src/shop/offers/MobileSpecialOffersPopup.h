#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

class BaseSpecialOfferContainer;
class SpecialOffer;
class SpecialOfferTab;

// The offers of one category that ran when it was built, one at a time. It closes when the last of them has ended.
class MobileSpecialOffersPopup : public MobilePopupWindow {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);  // none while no offer of the category runs
    // Without an id it begins with the offer that ends first. `offerTime` is by how much that has just been extended.
    MobileSpecialOffersPopup(std::string_view category, const std::string& offerId, int offerTime);
    ~MobileSpecialOffersPopup() override;

private:
    void setupTabs();
    void showOffer(const std::string& offerId, int addedTime);
    void animateTimerText();
    void dropEndedOffers();

    const Value categoryData_;
    std::vector<Ref<SpecialOffer>> specialOffers_;  // the first to end first
    std::vector<Ref<SpecialOfferTab>> tabs_;
    Ref<BaseSpecialOfferContainer> currentOffer_;
};

}  // namespace fern
