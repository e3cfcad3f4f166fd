#pragma once

#include "platform/base/Value.h"
#include "platform/stage/Event.h"

namespace fern {

// The store is done with a request. Whether anything was bought, its list of purchases says.
class StoreEvent : public platform::Event {
public:
    static constexpr char TYPE[] = "ORBOSE";
    static constexpr char STORE_REQUEST_FINISHED[] = "ORBOSE.request_finished";

    StoreEvent(std::string kind, Value id) : Event(TYPE), subType(std::move(kind)), requestId(std::move(id)) {}

    const std::string subType;
    const Value requestId;  // as the SDK gave it
};

}  // namespace fern
