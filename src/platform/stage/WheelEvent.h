#pragma once

#include "platform/stage/Event.h"

namespace fern::platform {

// "mouseWheel", on the stage. Unless a listener prevents it, the wheel is a pinch around the pointer.
class WheelEvent : public Event {
public:
    explicit WheelEvent(double notches) : Event("mouseWheel"), notches(notches) {}

    const double notches;  // negative towards the player
};

}  // namespace fern::platform
