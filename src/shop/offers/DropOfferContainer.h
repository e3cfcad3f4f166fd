#pragma once

#include "shop/offers/BaseSpecialOfferContainer.h"

namespace fern {

// An offer of richer rewards: there is nothing to go to.
class DropOfferContainer : public BaseSpecialOfferContainer {
public:
    using BaseSpecialOfferContainer::BaseSpecialOfferContainer;

private:
    bool showBtn() const override { return false; }
};

}  // namespace fern
