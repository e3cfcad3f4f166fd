#pragma once

#include <string>
#include <vector>

#include "platform/stage/Event.h"

namespace fern {

struct EventInfo {
    std::string type;
    platform::EventListener listener;
    bool useCapture = false;
    int priority = 0;

    bool equals(const EventInfo& other) const { return type == other.type && listener == other.listener; }
};

// Listeners that leave a dispatcher, or move to another, all at once. Without a dispatcher they only wait.
class ListenerCollection {
public:
    explicit ListenerCollection(platform::EventTarget* dispatcher = nullptr) : dispatcher_(dispatcher) {}

    void add(const EventInfo& info);
    void remove(std::string_view type, const platform::EventListener& listener);
    void switchListeners(platform::EventTarget& other);  // and forgets them
    void destroy();

private:
    void detach(const EventInfo& info);

    WeakRef<platform::EventTarget> dispatcher_;
    std::vector<EventInfo> listeners_;
};

}  // namespace fern
