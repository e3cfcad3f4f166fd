#pragma once

#include "shop/cards/MobileShopSlot.h"

namespace fern {

// The card of a fruit tree, which is paid when it is planted.
class MobileFruitTreeShopSlot : public MobileShopSlot {
public:
    explicit MobileFruitTreeShopSlot(std::string_view id);

    void completeTransaction() override;
};

}  // namespace fern
