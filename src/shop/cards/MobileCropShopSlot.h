#pragma once

#include "shop/cards/MobileShopSlot.h"

namespace fern {

// The card of a bare field or of a seed. Both are paid on the map, field by field.
class MobileCropShopSlot : public MobileShopSlot {
public:
    explicit MobileCropShopSlot(std::string_view id);

    void completeTransaction() override;
};

}  // namespace fern
