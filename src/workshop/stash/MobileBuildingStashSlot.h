#pragma once

#include "workshop/stash/MobileStashSlot.h"

namespace fern {

// A stored building, which comes out only while the village is happy enough for one more.
class MobileBuildingStashSlot : public MobileStashSlot {
public:
    explicit MobileBuildingStashSlot(const Ref<StashedObject>& stashedObject);

private:
    void takeFromStash() override;
};

}  // namespace fern
