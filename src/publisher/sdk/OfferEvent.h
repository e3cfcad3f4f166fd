#pragma once

#include "platform/base/Value.h"
#include "platform/stage/Event.h"

namespace fern {

// What became of an offer of the publisher.
class OfferEvent : public platform::Event {
public:
    static constexpr char TYPE[] = "ORBOOE";
    static constexpr char OFFER_ACCEPTED[] = "ORBOOE.offer_accepted";
    static constexpr char OFFER_SHOWN[] = "ORBOOE.offer_shown";
    static constexpr char OFFER_CLOSED[] = "ORBOOE.offer_closed";
    static constexpr char OFFER_FAILED[] = "ORBOOE.offer_failed";

    OfferEvent(std::string kind, std::string id, std::string_view dataText);

    const std::string subType;
    const std::string offerId;
    const Value offerData;  // nothing when the text was empty, or no JSON
};

}  // namespace fern
