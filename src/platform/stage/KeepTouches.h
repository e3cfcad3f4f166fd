#pragma once

#include "platform/stage/Event.h"

namespace fern::platform {

// What a finger does on this cover reaches neither its parents nor the game below, which listens at the stage.
inline void keepTouches(EventTarget& cover) {
    for (const char* type :
         {"touchBegin", "touchMove", "touchEnd", "touchTap", "mouseDown", "mouseMove", "mouseUp", "click"})
        cover.addEventListener(type, unowned([](Event& event) { event.stopPropagation(); }));
}

}  // namespace fern::platform
