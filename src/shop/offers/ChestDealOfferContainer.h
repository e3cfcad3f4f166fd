#pragma once

#include "shop/offers/BaseSpecialOfferContainer.h"

namespace fern {

// The chest deal. It leads to the three chests.
class ChestDealOfferContainer : public BaseSpecialOfferContainer {
public:
    using BaseSpecialOfferContainer::BaseSpecialOfferContainer;

private:
    bool showPromotionStar() const override { return false; }
    std::string getBtnText() const override;
    void buttonPressed() override;
};

}  // namespace fern
