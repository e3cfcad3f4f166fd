#pragma once

#include "shop/cards/MobileShopSlot.h"

namespace fern {

// The card of a decoration, which is paid when it is placed.
class MobileDecorationShopSlot : public MobileShopSlot {
public:
    explicit MobileDecorationShopSlot(std::string_view id);

    void completeTransaction() override;

protected:
    std::string getOrboUnlockStat() const override { return "spent_unlock_decoration"; }
};

}  // namespace fern
