#pragma once

#include <concepts>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Callback.h"
#include "platform/base/Errors.h"

// Events with a type text, sent to targets that form a tree.
namespace fern::platform {

class EventTarget;

class Event : public Object {
public:
    explicit Event(std::string type, bool bubbles = false) : type(std::move(type)), bubbles(bubbles) {}

    const std::string type;
    const bool bubbles;  // parents of the target hear it too

    EventTarget* target = nullptr;         // who the event is about
    EventTarget* currentTarget = nullptr;  // who is being told

    void stopPropagation() { stopped_ = true; }                            // the parents do not hear it
    void stopImmediatePropagation() { stopped_ = stoppedAtOnce_ = true; }  // nor does any further listener
    void preventDefault() { defaultPrevented_ = true; }
    bool isDefaultPrevented() const { return defaultPrevented_; }

private:
    friend class EventTarget;
    bool stopped_ = false;
    bool stoppedAtOnce_ = false;
    bool defaultPrevented_ = false;
};

// What a listener is given: it may declare the class of event that it expects, as in `void onTap(TouchEvent&)`.
class EventRef {
public:
    EventRef(Event& event) : event_(&event) {}

    template<std::derived_from<Event> T>
    operator T&() const {
        if (auto* expected = dynamic_cast<T*>(event_)) return *expected;
        throw Error("The event \"" + event_->type + "\" is of another class than its listener expects.");
    }

private:
    Event* event_;
};

using EventListener = Callback<EventRef>;

class EventTarget : public Object {
public:
    // Higher priority first, equal priority in order of registration. Capturing listeners run on the way down.
    // The same listener is registered once for a type.
    void addEventListener(std::string_view type, const EventListener& listener, int priority = 0, bool capture = false);
    void removeEventListener(std::string_view type, const EventListener& listener, bool capture = false);
    bool hasEventListener(std::string_view type) const;

    // False when a listener prevented the default action.
    bool dispatchEvent(Event& event);
    bool dispatchEvent(const char* type);

protected:
    virtual EventTarget* eventParent() const { return nullptr; }

private:
    struct Registration {
        std::string type;
        EventListener listener;
        int priority;
        bool capture;
    };
    void callListeners(Event& event, bool capture);

    std::vector<Registration> registrations_;
};

}  // namespace fern::platform
