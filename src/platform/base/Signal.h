#pragma once

#include <cstdint>
#include <vector>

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
        for (Walk* walk = walks_; walk; walk = walk->outer) walk->signal = nullptr;
    }

    void add(const Callback<A...>& listener, int priority = 0) { insert(listener, priority, false); }
    void addOnce(const Callback<A...>& listener, int priority = 0) { insert(listener, priority, true); }
    void remove(const Callback<A...>& listener) {
        for (std::size_t i = 0; i < entries_.size(); ++i)
            if (entries_[i].listener == listener) return removeAt(i);
    }
    void removeAll() {
        const std::vector<Entry> dying = std::exchange(entries_, {});
        for (Walk* walk = walks_; walk; walk = walk->outer) walk->next = 0;
    }

    void dispatch(A... arguments) {
        if (entries_.empty()) return;

        Walk walk{this, walks_, 0, serial_};
        walks_ = &walk;
        while (walk.signal && walk.next < entries_.size()) {
            const std::size_t index = walk.next++;
            if (entries_[index].serial > walk.serial) continue;
            const Callback<A...> listener = entries_[index].listener;
            if (entries_[index].once || !listener.alive()) removeAt(index);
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
    // One running dispatch. They nest, and learn when the signal dies under them.
    struct Walk {
        Signal* signal;
        Walk* outer;
        std::size_t next;
        std::uint64_t serial;
    };

    void insert(const Callback<A...>& listener, int priority, bool once) {
        if (!listener) return;
        const std::vector<Callback<A...>> gone = takeDead();
        for (const Entry& entry : entries_)
            if (entry.listener == listener) return;

        std::size_t place = entries_.size();
        while (place > 0 && entries_[place - 1].priority < priority) --place;
        entries_.insert(entries_.begin() + std::ptrdiff_t(place), {listener, priority, once, ++serial_});
        for (Walk* walk = walks_; walk; walk = walk->outer) walk->next += place < walk->next;
    }
    // What a listener takes along when it dies may call back here, so it dies last.
    void removeAt(std::size_t place) { const Callback<A...> dying = take(place); }
    Callback<A...> take(std::size_t place) {
        Callback<A...> listener = std::move(entries_[place].listener);
        entries_.erase(entries_.begin() + std::ptrdiff_t(place));
        for (Walk* walk = walks_; walk; walk = walk->outer) walk->next -= place < walk->next;
        return listener;
    }
    // A signal that is hardly ever sent must not collect the listeners of long ago.
    std::vector<Callback<A...>> takeDead() {
        std::vector<Callback<A...>> dead;
        for (std::size_t i = entries_.size(); i-- > 0;)
            if (!entries_[i].listener.alive()) dead.push_back(take(i));
        return dead;
    }

    std::vector<Entry> entries_;
    Walk* walks_ = nullptr;
    std::uint64_t serial_ = 0;
};

}  // namespace fern
