#pragma once

#include "economy/drops/MobileDrop.h"

namespace fern {

// Potions for the stash.
class MobilePotionDrop : public MobileDrop {
public:
    using MobileDrop::MobileDrop;

private:
    std::string getFloatingText() const override { return rewardText("text_id"); }
    void apply() override;
};

}  // namespace fern
