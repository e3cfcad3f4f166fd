#pragma once

#include <deque>
#include <map>

#include "core/events/IngameEvent.h"
#include "core/events/IngameEventFilter.h"
#include "core/PerGame.h"

namespace fern {

// Delivers in-game events, and keeps them for the game server, which says what it wants to hear of. Its wishes outlive
// a reload, the waiting events do not.
class EventBus : public platform::EventTarget {
public:
    // False when a listener prevented the default action.
    bool dispatchEvent(const Ref<IngameEvent>& event);

    // The server's wishes: `filters` replaces the present ones unless it is nothing; what happened before
    // `pruneBefore` is forgotten.
    void filterUpdate(std::int64_t pruneBefore, const Value& filters);

    // Moves the events that the server wants into `meta`, as "events". Without any it stays as it is.
    void flushBackendQueue(Value meta);

private:
    bool isWanted(const IngameEvent& event) const;

    std::deque<Ref<IngameEvent>> backendQueue_;
    inline static auto& filters_ = perGame<std::map<std::string, IngameEventFilter>>();
};

}  // namespace fern
