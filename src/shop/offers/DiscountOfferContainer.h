#pragma once

#include "shop/offers/BaseSpecialOfferContainer.h"

namespace fern {

// A lower price or a larger pack. It leads to where its first target is sold.
class DiscountOfferContainer : public BaseSpecialOfferContainer {
public:
    using BaseSpecialOfferContainer::BaseSpecialOfferContainer;

private:
    void buttonPressed() override;
};

}  // namespace fern
