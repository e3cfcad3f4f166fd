/*
 * Delivers events along a chain of targets and keeps each target's listeners in order.
 * `dispatchEvent` collects the parents, then calls listeners from the outermost parent down, on
 * the target itself, and back up if the event bubbles. A listener list is shared with running
 * deliveries and copied before an edit, so listeners may add or remove others while they run. The
 * frame event skips the parents: `sendFrameEvent` calls its targets directly from one global list.
 */
#include "platform/stage/Event.h"

#include <algorithm>

namespace fern::platform {

namespace {

constexpr std::string_view frameEvent = "enterFrame";

// Allocated once and not destroyed, so it can still be used while static objects are torn down at
// exit.
std::vector<WeakRef<EventTarget>>& frameTargets() {
    static auto* list = new std::vector<WeakRef<EventTarget>>;
    return *list;
}

}  // namespace

struct EventTarget::Registration : Object {
    Registration(std::string_view type, EventListener listener, int priority, bool capture)
        : type(type), listener(std::move(listener)), priority(priority), capture(capture) {}

    bool is(std::string_view otherType, const EventListener& other, bool capturing) const {
        return capture == capturing && type == otherType && listener == other;
    }

    const std::string type;
    EventListener listener;
    const int priority;
    const bool capture;
};

// A count above one means that a delivery is walking the list; the edit then goes to a copy.
EventTarget::Registrations& EventTarget::editRegistrations() {
    if (!registrations_)
        registrations_ = std::make_shared<Registrations>();
    else if (registrations_.use_count() > 1)
        registrations_ = std::make_shared<Registrations>(*registrations_);
    return *registrations_;
}

void EventTarget::addEventListener(std::string_view type, const EventListener& listener, int priority, bool capture) {
    if (!listener) return;
    if (type == frameEvent && std::ranges::find(frameTargets(), this) == frameTargets().end())
        frameTargets().emplace_back(this);

    Registrations& list = editRegistrations();
    std::erase_if(list, [](const auto& known) { return !known->listener.alive(); });
    if (std::ranges::any_of(list, [&](const auto& known) { return known->is(type, listener, capture); })) return;

    // The new one goes before the first lower priority, hence after its equals: 3 added to 5, 3, 0
    // comes third.
    const auto place = std::ranges::find_if(list, [&](const auto& known) { return known->priority < priority; });
    list.insert(place, make<Registration>(type, listener, priority, capture));
}

void EventTarget::removeEventListener(std::string_view type, const EventListener& listener, bool capture) {
    if (!registrations_) return;
    const auto matches = [&](const auto& known) { return known->is(type, listener, capture); };
    const auto found = std::ranges::find_if(*registrations_, matches);
    if (found == registrations_->end()) return;

    // Held by its own reference because the edit may replace the list that `found` points into.
    // Clearing the listener also reaches a running delivery, whose older list shares this
    // registration.
    const Ref<Registration> removed = *found;
    std::erase(editRegistrations(), removed);
    removed->listener = nullptr;
}

bool EventTarget::hasEventListener(std::string_view type) const {
    return registrations_ && std::ranges::any_of(*registrations_, [&](const auto& known) {
               return known->type == type && known->listener.alive();
           });
}

void EventTarget::callListeners(Event& event, bool capture) {
    if (!registrations_) return;
    const auto list = registrations_;
    event.currentTarget = this;
    for (const auto& registration : *list) {
        if (registration->capture != capture || registration->type != event.type) continue;
        // Copied because the listener may remove itself, which empties the registration in the
        // middle of the call.
        const EventListener listener = registration->listener;
        guarded([&] { listener(EventRef(event)); });
        if (event.stoppedAtOnce_) return;
    }
}

bool EventTarget::dispatchEvent(Event& event) {
    const Ref<EventTarget> keep = this;
    std::vector<Ref<EventTarget>> parents;
    // The route is fixed and held here, so a listener may take the target off its parent without
    // changing who hears the event.
    for (EventTarget* parent = eventParent(); parent; parent = parent->eventParent()) parents.emplace_back(parent);

    event.target = this;
    for (auto parent = parents.rbegin(); parent != parents.rend() && !event.stopped_; ++parent)
        (*parent)->callListeners(event, true);
    if (!event.stopped_) callListeners(event, false);
    for (auto parent = parents.begin(); event.bubbles && parent != parents.end() && !event.stopped_; ++parent)
        (*parent)->callListeners(event, false);

    event.currentTarget = nullptr;
    return !event.isDefaultPrevented();
}

bool EventTarget::dispatchEvent(const char* type) {
    Event event(type);
    return dispatchEvent(event);
}

void EventTarget::sendFrameEvent() {
    auto& targets = frameTargets();
    std::erase_if(targets,
                  [](const auto& target) { return !target.alive() || !target.peek()->hasEventListener(frameEvent); });

    Event event{std::string(frameEvent)};
    // Listeners may append targets during the loop. The index survives a reallocation, and the
    // fixed count leaves newcomers to the next frame.
    const std::size_t known = targets.size();
    for (std::size_t i = 0; i < known; ++i) {
        const Ref<EventTarget> target = targets[i].lock();
        if (!target) continue;
        event.target = target.get();
        target->callListeners(event, false);
    }
}

}  // namespace fern::platform
