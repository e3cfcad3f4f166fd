#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "platform/stage/Event.h"

namespace fern::lumencore {

// The name of an event, such as "touchTap". Names are told apart by their digests, so that sending an event compares no
// texts.
class EventType {
public:
    constexpr EventType() = default;  // no event at all
    constexpr EventType(const char* name) : EventType(std::string_view(name)) {}
    constexpr EventType(std::string_view name) {
        if (name.empty()) return;
        digest_ = 0xcbf29ce484222325;
        for (const char letter : name) digest_ = (digest_ ^ std::uint8_t(letter)) * 0x100000001b3;
    }
    constexpr bool operator==(const EventType&) const = default;

private:
    std::uint64_t digest_ = 0;
};

// What an event carries: a text, an event object, or nothing. A listener declares what it expects, as in
// `void onLabel(std::string_view label)` and `void onTap(NodeTouchEvent& tap)`, or takes no argument.
class Parameter {
public:
    Parameter() = default;
    Parameter(std::string_view text) : text_(text) {}
    Parameter(platform::Event& event) : event_(&event) {}

    operator std::string_view() const { return text_; }
    template<std::derived_from<platform::Event> T>
    operator T&() const {
        if (auto* expected = dynamic_cast<T*>(event_)) return *expected;
        throw Error("An event carries something else than its listener expects.");
    }

private:
    std::string_view text_;
    platform::Event* event_ = nullptr;
};

using Listener = Callback<Parameter>;

// Base of everything in the renderer that reports something.
//
// An event calls the permanent listeners in order of registration, then the single-time ones, which are dropped after
// the last of them has run. Changes made by the listeners take effect at once. An error leaves the dispatch.
class Notifier : public Object {
public:
    // The same listener is registered once in each of the two lists of a type.
    void addListener(EventType type, const Listener& listener);
    void addSingleTimeListener(EventType type, const Listener& listener);
    void removeListener(EventType type, const Listener& listener);  // permanent ones only
    bool hasListener(EventType type, const Listener& listener) const;
    void removeAllListeners(EventType type = {});  // removes those of every type when none is given
    // Drops everything. A dispatch that is under way still finishes the list that it walks.
    void cleanListeners() { registry_ = nullptr; }

    void dispatch(EventType type, Parameter parameter = {});

private:
    struct Registration {
        EventType type;  // none once it was removed
        bool singleTime;
        Listener listener;
    };
    // Shared with the running dispatches, and tidied up when the last of them ends.
    struct Registry : Object {
        Registration* find(EventType type, bool singleTime, const Listener& listener);
        void call(EventType type, bool singleTime, const Parameter& parameter);
        void tidy();  // forgets what was removed and whose owner is gone, unless a dispatch runs

        std::vector<Registration> registrations;
        int dispatches = 0;
    };
    void add(EventType type, bool singleTime, const Listener& listener);

    Ref<Registry> registry_;  // empty until the first listener comes
};

}  // namespace fern::lumencore
