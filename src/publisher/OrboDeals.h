#pragma once

#include "platform/base/Object.h"

namespace fern {

class IngameEvent;

// Placeholder: offers of the publisher.
class OrboDeals : public Object {
public:
    void checkAppEnterOffer() {}
    void checkAppReloadOffer() {}
    void onPopupEvent(const Ref<IngameEvent>&) {}
};

}  // namespace fern
