#pragma once

#include <map>

#include "platform/stage/DoubleTap.h"
#include "platform/stage/Stage.h"

namespace fern::platform {

// Turns fingers and keys into the stage's events. The first finger down is the mouse as well:
// touchBegin, mouseDown; touchMove, mouseMove; touchEnd, mouseUp, touchTap, click. The last two are left out when the
// tap belongs to nobody, see `DoubleTap`.
class Input {
public:
    explicit Input(Ref<Stage> stage) : stage_(std::move(stage)) {}

    void touchDown(int id, double x, double y, bool shiftKey = false);
    void touchMove(int id, double x, double y, bool shiftKey = false);
    void touchUp(int id, double x, double y, bool shiftKey = false);
    void hover(double x, double y);  // the mouse moves without a button down
    bool isOverButton() const;       // the mouse shows a hand there
    bool isTouched() const { return !fingers_.empty(); }
    void liftAll();  // fingers do not come back from the background

    void keyDown(const KeyEvent& key);
    void keyUp(const KeyEvent& key);
    void type(std::string_view text);
    void compose(std::string_view text);

private:
    struct Finger {
        Ref<DisplayObject> begunOn;
        double x;
        double y;
        Point begunAt;
    };

    Ref<DisplayObject> under(double x, double y) const;
    void movePointer(int id, double x, double y);
    EventTarget& keyTarget() const;

    Ref<Stage> stage_;
    std::map<int, Finger> fingers_;
    int mouseFinger_ = -1;
    DoubleTap doubleTap_;
    WeakRef<DisplayObject> hovered_;
};

}  // namespace fern::platform
