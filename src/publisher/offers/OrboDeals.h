#pragma once

#include "platform/stage/Event.h"

namespace fern {

class OfferEvent;

// Placeholder: offers of the publisher.
class OrboDeals : public Object {
public:
    void checkAppEnterOffer() {}
    void checkAppReloadOffer() {}
    void onOfferEvent(OfferEvent&) {}
    void onPopupEvent(platform::Event&) {}
};

}  // namespace fern
