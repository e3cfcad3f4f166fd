/*
 * Hands each event to the listeners and also queues it for the server until a flush takes it or
 * filterUpdate prunes it.
 */
#include "core/events/EventBus.h"

#include <algorithm>

namespace fern {

bool EventBus::dispatchEvent(const Ref<IngameEvent>& event) {
    // Queued first, so events that listeners dispatch in turn line up behind it, and a prevented
    // one is still kept.
    backendQueue_.push_back(event);
    return EventTarget::dispatchEvent(*event);
}

void EventBus::filterUpdate(std::int64_t pruneBefore, const Value& filters) {
    if (!filters.isNothing()) {
        filters_.clear();
        for (const Value& entry : filters.items()) {
            const IngameEventFilter filter(entry);
            // Equal filters share a key and collapse into one.
            filters_.insert_or_assign(filter.toString(), filter);
        }
    }
    while (!backendQueue_.empty() && backendQueue_.front()->getTimestamp() < pruneBefore) backendQueue_.pop_front();
}

void EventBus::flushBackendQueue(Value meta) {
    // Moves the wanted events to the back, with both groups keeping their order. Unwanted ones
    // keep waiting, as later filters may ask for them.
    const auto wanted = std::stable_partition(backendQueue_.begin(), backendQueue_.end(),
                                              [this](const auto& event) { return !isWanted(*event); });
    if (wanted == backendQueue_.end()) return;

    Value events = Value::list();
    for (auto event = wanted; event != backendQueue_.end(); ++event) events.push((*event)->getServerFormat());
    backendQueue_.erase(wanted, backendQueue_.end());
    meta.set("events", events);
}

bool EventBus::isWanted(const IngameEvent& event) const {
    return std::ranges::any_of(filters_, [&](const auto& filter) { return filter.second.matches(event); });
}

}  // namespace fern
