#pragma once

#include <concepts>
#include <memory>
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
    //
    // What is registered while an event is delivered hears the next one; what is removed hears nothing any more.
    void addEventListener(std::string_view type, const EventListener& listener, int priority = 0, bool capture = false);
    void removeEventListener(std::string_view type, const EventListener& listener, bool capture = false);
    bool hasEventListener(std::string_view type) const;

    // False when a listener prevented the default action.
    bool dispatchEvent(Event& event);
    bool dispatchEvent(const char* type);

    // Sends "enterFrame" to everyone who listens to it, on the stage or not, in order of registration.
    static void sendFrameEvent();

protected:
    virtual EventTarget* eventParent() const { return nullptr; }

private:
    struct Registration;
    using Registrations = std::vector<Ref<Registration>>;

    void callListeners(Event& event, bool capture);
    Registrations& editRegistrations();

    std::shared_ptr<Registrations> registrations_;  // a running delivery keeps the list that it walks
};

}  // namespace fern::platform
