#pragma once

#include "platform/base/Value.h"

namespace fern {

// Placeholder: events of the game, for listeners and for the server.
class EventBus : public Object {
public:
    void addPendingInGameEvents(const Value&) {}
};

}  // namespace fern
