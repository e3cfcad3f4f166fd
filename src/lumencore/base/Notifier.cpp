/*
 * Keeps listeners as entries of one registry and calls them by event type. Removal blanks an
 * entry's type instead of erasing it, because a running dispatch walks the list by index; `tidy`
 * erases the blanked entries when the dispatch count is back at zero. A dispatch holds its own
 * reference to the registry, so that `cleanListeners` can drop it midway.
 */
#include "lumencore/base/Notifier.h"

#include <algorithm>

namespace fern::lumencore {

void Notifier::addListener(EventType type, const Listener& listener) { add(type, false, listener); }

void Notifier::addSingleTimeListener(EventType type, const Listener& listener) { add(type, true, listener); }

void Notifier::add(EventType type, bool singleTime, const Listener& listener) {
    if (!listener) return;
    if (!registry_) registry_ = make<Registry>();
    if (!registry_->find(type, singleTime, listener)) registry_->registrations.push_back({type, singleTime, listener});
}

void Notifier::removeListener(EventType type, const Listener& listener) {
    if (!registry_) return;
    if (Registration* found = registry_->find(type, false, listener)) found->type = {};
    registry_->tidy();
}

bool Notifier::hasListener(EventType type, const Listener& listener) const {
    return registry_ && registry_->find(type, false, listener);
}

void Notifier::removeAllListeners(EventType type) {
    if (type == EventType()) return cleanListeners();
    if (!registry_) return;
    for (Registration& registration : registry_->registrations)
        if (registration.type == type) registration.type = {};
    registry_->tidy();
}

void Notifier::dispatch(EventType type, Parameter parameter) {
    if (!registry_) return;
    // A listener may give up the last reference to this notifier or clean its listeners; these two
    // references keep both objects alive until the dispatch returns.
    const Ref<Notifier> self = this;
    const Ref<Registry> registry = registry_;

    // The destructor counts down, so that an error from a listener cannot leave the count above
    // zero, which would keep `tidy` from ever erasing again.
    struct Running {
        explicit Running(Registry& registry) : registry(registry) { ++registry.dispatches; }
        ~Running() {
            --registry.dispatches;
            registry.tidy();
        }
        Registry& registry;
    } running(*registry);

    registry->call(type, false, parameter);
    // A listener dropped everything, and the single-time ones went with it.
    if (registry_ != registry) return;
    registry->call(type, true, parameter);
    for (Registration& registration : registry->registrations)
        if (registration.type == type && registration.singleTime) registration.type = {};
}

Notifier::Registration* Notifier::Registry::find(EventType type, bool singleTime, const Listener& listener) {
    for (Registration& registration : registrations)
        if (registration.type == type && registration.singleTime == singleTime && registration.listener == listener)
            return &registration;
    return nullptr;
}

void Notifier::Registry::call(EventType type, bool singleTime, const Parameter& parameter) {
    std::vector<std::size_t> returned;  // the new places of those who left and came back while they heard it
    // The size is read anew each round, so a listener added meanwhile is still heard in this walk.
    // One that removes and adds itself at place 0 of 3 lands at place 3, which is noted and
    // skipped; otherwise it could run without end.
    for (std::size_t i = 0; i < registrations.size(); ++i) {
        if (registrations[i].type != type || registrations[i].singleTime != singleTime) continue;
        if (std::ranges::find(returned, i) != returned.end()) continue;
        // A copy, since adding a listener during the call may move the vector's storage.
        const Listener listener = registrations[i].listener;
        listener(parameter);
        if (registrations[i].type != EventType()) continue;
        if (const Registration* again = find(type, singleTime, listener))
            returned.push_back(std::size_t(again - registrations.data()));
    }
}

void Notifier::Registry::tidy() {
    if (dispatches > 0) return;
    std::vector<Registration> dying;  // a listener may own what calls back here
    // Backwards, so that erasing shifts only entries that were already looked at.
    for (std::size_t i = registrations.size(); i-- > 0;) {
        if (registrations[i].type != EventType() && registrations[i].listener.alive()) continue;
        dying.push_back(std::move(registrations[i]));
        registrations.erase(registrations.begin() + std::ptrdiff_t(i));
    }
}

}  // namespace fern::lumencore
