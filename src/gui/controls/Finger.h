#pragma once

#include <cstdint>
#include <optional>

#include "platform/base/Signal.h"
#include "platform/stage/Event.h"
#include "platform/stage/Geometry.h"

namespace fern {

namespace platform {
class MouseEvent;
class WheelEvent;
}  // namespace platform
class GUIContainer;

// Follows the first finger across the whole screen for a widget that is dragged, so that the drag goes on when the
// finger leaves the widget's pictures. Places are in the widget's own units.
//
// A widget that is hidden, disposed of or covered by a window hears of no press.
class Finger : public Object {
public:
    struct Fling {
        Point distance;
        std::int64_t milliseconds = 0;  // 0 when the whole drag came within one frame
    };

    explicit Finger(GUIContainer& widget);
    ~Finger() override;

    Signal<Point> pressed;  // anywhere; nothing more comes of it unless a listener calls `follow`
    Signal<Point> moved;
    Signal<Point> released;
    Signal<platform::WheelEvent&> wheeled;

    void follow() { isFollowed_ = true; }
    void letGo() { isFollowed_ = false; }
    bool isFollowed() const { return isFollowed_; }
    bool isSecondHalf() const { return isSecondHalf_; }  // the press is one of a double tap

    Point start() const { return start_; }
    Point startOnScreen() const { return startOnScreen_; }
    Point last() const { return last_.place; }  // of the press and the moves
    Point step() const { return step_; }        // of the last move, in whole units: a slow finger loses no fractions
    std::optional<Fling> fling() const;         // once released: the end of its way; none unless it has moved

private:
    struct Sample {
        Point place;
        std::int64_t time = 0;
    };

    Sample sampleAt(Point place);
    void onDown(platform::MouseEvent& event);
    void onMove(platform::MouseEvent& event);
    void onUp(platform::MouseEvent& event);
    void onWheel(platform::WheelEvent& event);
    std::optional<Point> placeOf(const platform::MouseEvent& event) const;

    const WeakRef<GUIContainer> widget_;
    const std::pair<const char*, platform::EventListener> listeners_[4];  // on the stage
    bool isFollowed_ = false;
    bool isSecondHalf_ = false;
    Point start_;
    Point startOnScreen_;
    Point step_;
    Sample last_;
    Sample released_;
    std::optional<Sample> beforeLast_;
    std::int64_t frame_ = -1;
    std::int64_t frameTime_ = 0;
};

}  // namespace fern
