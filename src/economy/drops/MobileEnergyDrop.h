#pragma once

#include "economy/drops/MobileDrop.h"

namespace fern {

// An energy pack, which takes effect at once.
class MobileEnergyDrop : public MobileDrop {
public:
    using MobileDrop::MobileDrop;

private:
    std::string getFloatingText() const override { return rewardText("name_text_id"); }
    std::string_view getCounter() const override { return "energy"; }
    void apply() override;
};

}  // namespace fern
