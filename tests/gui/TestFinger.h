#pragma once

#include "core/G.h"
#include "hud/MobileUIScale.h"
#include "platform/stage/InputEvents.h"
#include "platform/stage/Stage.h"
#include "tests/gui/TestScreen.h"

namespace fern {

// A screen, and a finger for what listens to the whole stage. Windows have the scale 1.
class TestFinger : public TestScreen {
public:
    TestFinger() { G::uiScale->popupsScale = 1; }

    void press(double x, double y) { send("mouseDown", x, y); }
    void move(double x, double y) {
        village.frame();
        send("mouseMove", x, y);
    }
    // As a real mouse does: a report for every unit, all before one frame.
    void moveInABunch(int fromX, int toX, double y) {
        village.frame();
        for (int x = fromX; x != toX;) send("mouseMove", x += toX > fromX ? 1 : -1, y);
    }
    void lift(double x, double y) { send("mouseUp", x, y); }
    void swipe(double fromX, double toX, double y) {
        press(fromX, y);
        move(toX, y);
        lift(toX, y);
    }

private:
    static void send(const char* type, double x, double y) {
        G::stage->dispatchEvent(*make<platform::MouseEvent>(type, x, y));
    }
};

}  // namespace fern
