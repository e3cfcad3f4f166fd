#pragma once

#include "platform/base/Object.h"

namespace fern {

class InGameEvent;

// Placeholder: offers of the publisher.
class OrboDeals : public Object {
public:
    void checkAppEnterOffer() {}
    void checkAppReloadOffer() {}
    void onPopupEvent(const Ref<InGameEvent>&) {}
};

}  // namespace fern
