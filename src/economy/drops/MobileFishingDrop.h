#pragma once

#include "economy/drops/MobileDrop.h"

namespace fern {

// A number of catches of one fish. Quests count them as they fall.
class MobileFishingDrop : public MobileDrop {
public:
    explicit MobileFishingDrop(const Origin& origin);

private:
    std::string getFloatingText() const override;
    std::string_view getCounter() const override { return "food"; }
    void apply() override;

    const Value catch_, rewardsOfOne_;
};

}  // namespace fern
