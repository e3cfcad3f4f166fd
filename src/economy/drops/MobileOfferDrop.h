#pragma once

#include "economy/drops/MobileDrop.h"

namespace fern {

// A special offer that runs for so many seconds. It sparkles, and flies to where its window opens.
class MobileOfferDrop : public MobileDrop {
public:
    using MobileDrop::MobileDrop;

private:
    void setIcon() override;
    void addSparkles();
    void addPercentage(const Value& layout);
    Point getDestinationPoint() const override;
    double getDropPickupTime() const override { return 1.5; }
    void apply() override;
};

}  // namespace fern
