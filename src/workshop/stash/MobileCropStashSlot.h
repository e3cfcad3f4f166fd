#pragma once

#include "workshop/stash/MobileStashSlot.h"

namespace fern {

// Stored seeds, which are sown on bare fields; or stored bare fields, which are placed.
class MobileCropStashSlot : public MobileStashSlot {
public:
    explicit MobileCropStashSlot(const Ref<StashedObject>& stashedObject);

private:
    void takeFromStash() override;
};

}  // namespace fern
