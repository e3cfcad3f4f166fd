#pragma once

#include <cstdint>
#include <iterator>
#include <list>
#include <map>

#include "platform/base/Callback.h"
#include "platform/base/Errors.h"

namespace fern {

// An ordered list of listeners. Higher priority first, then in order of addition.
//
// A listener stands in the list once. What is added during a dispatch is first called by the next one; what is
// removed is not called any more. A one-time listener leaves before it runs. A listener that fails stops no other.
template<class... A>
class Signal {
public:
    Signal() = default;
    Signal(const Signal&) = delete;
    Signal& operator=(const Signal&) = delete;
    ~Signal() {
        removeAll();
        for (Walk* walk = walks_; walk; walk = walk->outer) walk->signal = nullptr;
    }

    void add(const Callback<A...>& listener, int priority = 0) { insert(listener, priority, false); }
    void addOnce(const Callback<A...>& listener, int priority = 0) { insert(listener, priority, true); }
    void remove(const Callback<A...>& listener) {
        if (const Place place = find(listener); place != entries_.end()) take(place);
    }
    void removeAll() {
        byOwner_.clear();
        const Entries dying = std::exchange(entries_, {});
        for (Walk* walk = walks_; walk; walk = walk->outer) walk->next = entries_.end();
    }

    void dispatch(A... arguments) {
        if (entries_.empty()) return;

        Walk walk{this, walks_, entries_.begin(), serial_};
        walks_ = &walk;
        while (walk.signal && walk.next != entries_.end()) {
            const Place place = walk.next++;
            if (place->serial > walk.serial) continue;
            const Callback<A...> listener = place->listener;
            if (place->once || !listener.alive()) take(place);
            guarded([&] { listener(arguments...); });
        }
        if (walk.signal) walks_ = walk.outer;
    }

    int count() const {
        int living = 0;
        for (const Entry& entry : entries_) living += entry.listener.alive();
        return living;
    }

private:
    struct Entry {
        Callback<A...> listener;
        int priority;
        bool once;
        std::uint64_t serial;
    };
    using Entries = std::list<Entry>;
    using Place = typename Entries::iterator;
    // One running dispatch. They nest, and learn when the signal dies under them.
    struct Walk {
        Signal* signal;
        Walk* outer;
        Place next;
        std::uint64_t serial;
    };

    void insert(const Callback<A...>& listener, int priority, bool once) {
        if (!listener.alive()) return;
        const Entries gone = takeDead();
        if (find(listener) != entries_.end()) return;

        Place next = entries_.end();
        while (next != entries_.begin() && std::prev(next)->priority < priority) --next;
        const Place place = entries_.insert(next, {listener, priority, once, ++serial_});
        byOwner_.emplace(std::pair(listener.ownerIdentity(), serial_), place);
    }
    // Thousands may listen, but an owner has few listeners.
    Place find(const Callback<A...>& listener) {
        const void* owner = listener.ownerIdentity();
        for (auto known = byOwner_.lower_bound({owner, 0}); known != byOwner_.end() && known->first.first == owner;
             ++known)
            if (known->second->listener == listener) return known->second;
        return entries_.end();
    }
    // What a listener takes along when it dies may call back here, so it dies last.
    Entries take(Place place) {
        for (Walk* walk = walks_; walk; walk = walk->outer)
            if (walk->next == place) ++walk->next;
        byOwner_.erase({place->listener.ownerIdentity(), place->serial});
        Entries taken;
        taken.splice(taken.end(), entries_, place);
        return taken;
    }
    // A signal that is hardly ever sent must not collect the listeners of long ago.
    Entries takeDead() {
        Entries dead;
        if (std::exchange(deaths_, Object::watchedDeaths()) == Object::watchedDeaths()) return dead;
        for (Place next = entries_.begin(); next != entries_.end();)
            if (const Place place = next++; !place->listener.alive()) dead.splice(dead.end(), take(place));
        return dead;
    }

    Entries entries_;
    // Sorted by owner, then by the order in which they came.
    std::map<std::pair<const void*, std::uint64_t>, Place> byOwner_;
    Walk* walks_ = nullptr;
    std::uint64_t serial_ = 0;
    long deaths_ = 0;  // the count at the time when the dead were last taken
};

}  // namespace fern
