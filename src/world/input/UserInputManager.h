#pragma once

#include <vector>

#include "platform/base/Signal.h"
#include "platform/stage/InputEvents.h"
#include "platform/stage/Stage.h"

namespace fern::platform {
class WheelEvent;
}

namespace fern {

class Tile;

// Fingers on the screen, and the back key.
//
// The scene hears of every touch first: objects, panels and windows have their own use for it. One finger that begins
// on the map moves the view, two zoom it. A tap that no node takes goes to whatever stands on the tile, or sends the
// hero there.
class UserInputManager : public Object {
public:
    void init();  // the village is shown: from now on it hears of touches

    // --- For listeners

    Signal<platform::TouchEvent&> onStageClick;  // a tap, before anything in the scene hears it
    int clicksOnStage() const { return clicksOnStage_; }
    void resetStageClicks() { clicksOnStage_ = 0; }

    // Hears every tap. The map's own priority is 0.
    void registerForInputAction(const platform::EventListener& listener, int priority = 0);
    void unregisterForInputAction(const platform::EventListener& listener);

    Signal<> backSignal;  // the back key, once the tutorial is over. Without listeners it leaves the game.

    // --- The touch under way

    int getTouchPointsNum() const { return int(touchPoints_.size()); }
    bool isZooming() const { return startedZooming_; }  // until the last finger of a pinch is up
    bool mouseMoved() const { return mouseMoved_; }     // the touch has moved or zoomed, and places nothing
    bool deleteClick = false;                           // the touch is a drag: its tap counts for nothing

    void resetTouchPoints() { touchPoints_.clear(); }
    static void clearTouchPoints();  // can be called while there is no game yet

    // --- Switching off, while something else covers the village

    void addListeners();
    void removeListeners();

    // --- Moving the view while an object is dragged near the edge of the screen

    bool doEdgeScroll() const;
    void edgeScroll();

private:
    struct TouchPoint {
        int id;
        Point point;
        bool isLifted = false;
    };

    void onTouchBegin(platform::TouchEvent& event);
    void onTouchMove(platform::TouchEvent& event);
    void onTouchEnd(platform::TouchEvent& event);
    void onTap(platform::TouchEvent& event);
    void onMouseUpOnMap();
    void endTouch();
    void addTouchPoint(const platform::TouchEvent& event);
    void forgetLiftedFingers();
    void onWheel(platform::WheelEvent& event);
    void startPinch();             // when there are two fingers
    double touchDistance() const;  // between them

    void swipe();
    void moveWorld();
    void moveToPoint(platform::TouchEvent& tap);
    void sendHeroTo(const Ref<Tile>& tile, bool showsDust);

    void handleBackButton(platform::KeyEvent& key);
    void onDeveloperKey(platform::KeyEvent& key);

    std::vector<TouchPoint> touchPoints_;  // in the order in which they came down
    Point touchDown_;                      // where the touch began
    Point oldMousePos_;                    // up to where the view has followed it
    bool followsFinger_ = false;           // the touch began on the map
    bool mouseMoved_ = false;
    bool hasReportedMove_ = false;
    bool startedZooming_ = false;
    bool isWheel_ = false;  // the fingers are those of the mouse wheel
    double zoomStartValue_ = 1;
    double zoomTouchStartDistance_ = 0;
    int clicksOnStage_ = 0;

    bool canAddListeners_ = false;
    Point edge_;            // sizes of the bands in which the view scrolls
    Rectangle noMoveRect_;  // the screen without those bands
};

}  // namespace fern
