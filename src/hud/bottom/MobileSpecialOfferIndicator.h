#pragma once

#include "hud/bottom/HudElement.h"

namespace fern {

// The row of icons beside the shop: one for each category of offers that run.
class MobileSpecialOfferIndicator : public HudElement {
public:
    MobileSpecialOfferIndicator();

    void update();
};

}  // namespace fern
