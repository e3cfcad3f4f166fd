#pragma once

#include "platform/stage/Event.h"

namespace fern {

// Placeholder: offers of the publisher.
class OrboDeals : public Object {
public:
    void checkAppEnterOffer() {}
    void checkAppReloadOffer() {}
    void onPopupEvent(platform::Event&) {}
};

}  // namespace fern
