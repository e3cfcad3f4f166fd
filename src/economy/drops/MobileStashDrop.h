#pragma once

#include "economy/drops/MobileDrop.h"

namespace fern {

// Buildings, decorations or plants for the stash: at least one.
class MobileStashDrop : public MobileDrop {
public:
    using MobileDrop::MobileDrop;

private:
    double getAutoPickupTime() const override { return AUTOPICKUP_TIME; }
    std::string getFloatingText() const override { return rewardText("name_text_id"); }
    void apply() override;
};

}  // namespace fern
