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

// "mouseDown", "mouseMove", "mouseUp", "click", "releaseOutside", "rollOver", "rollOut": the first finger only.
class MouseEvent : public Event {
public:
    MouseEvent(std::string type, double x, double y, bool shiftKey = false)
        : Event(std::move(type), true), stageX(x), stageY(y), shiftKey(shiftKey) {}

    const double stageX;
    const double stageY;
    const bool shiftKey;
    bool isSecondHalf = false;  // "mouseDown": it begins the second half of a double tap
};

// "keyDown", "keyUp". They come to the text field that has the focus and to the stage; the back key comes down only, to
// the stage and then to the application. Escape is the back key unless somebody types.
class KeyEvent : public Event {
public:
    static constexpr int backspace = 8;
    static constexpr int tab = 9;
    static constexpr int enter = 13;
    static constexpr int escape = 27;
    static constexpr int end = 35;
    static constexpr int home = 36;
    static constexpr int left = 37;
    static constexpr int up = 38;
    static constexpr int right = 39;
    static constexpr int down = 40;
    static constexpr int erase = 46;  // the delete key
    static constexpr int back = 0x1000016;

    KeyEvent(std::string type, int keyCode, int charCode, bool shiftKey = false, bool controlKey = false)
        : Event(std::move(type), true), keyCode(keyCode), charCode(charCode), shiftKey(shiftKey),
          controlKey(controlKey) {}

    const int keyCode;  // letters and digits as their capital, the rest as above
    const int charCode;
    const bool shiftKey;
    const bool controlKey;
};

}  // namespace fern::platform
