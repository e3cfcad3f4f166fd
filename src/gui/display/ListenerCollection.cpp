/*
 * Keeps a list of listeners and mirrors it on one event target, held by a weak reference. Adding
 * and removing work on both, and once the target is gone only the list is kept up.
 */
#include "gui/display/ListenerCollection.h"

#include <algorithm>

namespace fern {

namespace {

void attach(platform::EventTarget& target, const EventInfo& info) {
    target.addEventListener(info.type, info.listener, info.priority, info.useCapture);
}

}  // namespace

void ListenerCollection::add(const EventInfo& info) {
    // Type and listener alone make two entries equal, so the same pair with another priority or
    // capture flag is dropped.
    if (std::ranges::any_of(listeners_, [&](const EventInfo& known) { return known.equals(info); })) return;
    listeners_.push_back(info);
    if (const auto target = dispatcher_.lock()) attach(*target, info);
}

void ListenerCollection::remove(std::string_view type, const platform::EventListener& listener) {
    const EventInfo wanted{std::string(type), listener};
    const auto found = std::ranges::find_if(listeners_, [&](const EventInfo& known) { return known.equals(wanted); });
    if (found == listeners_.end()) return;
    detach(*found);
    listeners_.erase(found);
}

void ListenerCollection::switchListeners(platform::EventTarget& other) {
    // The new target is served first, because destroy() empties the list that this loop reads.
    for (const EventInfo& info : listeners_) attach(other, info);
    destroy();
}

void ListenerCollection::destroy() {
    for (const EventInfo& info : std::exchange(listeners_, {})) detach(info);
}

void ListenerCollection::detach(const EventInfo& info) {
    if (const auto target = dispatcher_.lock()) target->removeEventListener(info.type, info.listener, info.useCapture);
}

}  // namespace fern
