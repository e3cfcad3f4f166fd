#pragma once

#include "economy/drops/MobileDrop.h"

namespace fern {

// A special offer that runs for so many seconds. It sparkles, and flies to where its window opens.
class MobileOfferDrop : public MobileDrop {
public:
    explicit MobileOfferDrop(const Origin& origin);

private:
    void setIcon() override;
    void addSparkles();
    void addPercentage(const Value& layout);
    Point getDestinationPoint() const override;
    double getDropPickupTime() const override { return 1.5; }
    void apply() override;

    const std::int64_t since_;  // the server's time at which it was given
};

}  // namespace fern
