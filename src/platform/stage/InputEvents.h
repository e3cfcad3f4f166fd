#pragma once

#include "platform/stage/Event.h"

namespace fern::platform {

// "touchBegin", "touchMove", "touchEnd", "touchTap". The target is the topmost display object under the finger, or the
// stage.
class TouchEvent : public Event {
public:
    TouchEvent(std::string type, int id, double x, double y, bool shiftKey = false)
        : Event(std::move(type), true), touchPointId(id), stageX(x), stageY(y), shiftKey(shiftKey) {}

    const int touchPointId;
    const double stageX;
    const double stageY;
    const bool shiftKey;
};

// "mouseDown", "mouseMove", "mouseUp", "click", "rollOver", "rollOut": the first finger only.
class MouseEvent : public Event {
public:
    MouseEvent(std::string type, double x, double y, bool shiftKey = false)
        : Event(std::move(type), true), stageX(x), stageY(y), shiftKey(shiftKey) {}

    const double stageX;
    const double stageY;
    const bool shiftKey;
};

// "keyDown", "keyUp". The back key comes to the application, every other key to the stage.
class KeyEvent : public Event {
public:
    static constexpr int back = 0x1000016;
    static constexpr int enter = 13;
    static constexpr int escape = 27;

    KeyEvent(std::string type, int keyCode, int charCode)
        : Event(std::move(type)), keyCode(keyCode), charCode(charCode) {}

    const int keyCode;
    const int charCode;
};

}  // namespace fern::platform
