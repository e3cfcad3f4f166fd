#pragma once

#include "workshop/stash/MobileStashSlot.h"

namespace fern {

// A stored potion, which is used at once.
class MobilePotionStashSlot : public MobileStashSlot {
public:
    explicit MobilePotionStashSlot(const Ref<StashedObject>& stashedObject);

private:
    std::string getProductName() const override;
    std::string getButtonLabel() const override;
    void takeFromStash() override;
};

}  // namespace fern
