#pragma once

#include <cstdint>
#include <optional>

#include "platform/base/Signal.h"
#include "platform/stage/Event.h"
#include "platform/stage/Geometry.h"

namespace fern {

namespace platform {
class MouseEvent;
}
class GUIContainer;

// Follows the first finger across the whole screen for a widget that is dragged, so that the drag goes on when the
// finger leaves the widget's pictures. Places are in the widget's own units.
//
// A widget that is hidden, disposed of or covered by a window hears of no press.
class Finger : public Object {
public:
    struct Sample {
        Point place;
        std::int64_t time = 0;  // milliseconds
    };

    explicit Finger(GUIContainer& widget);
    ~Finger() override;

    Signal<Point> pressed;  // anywhere; nothing more comes of it unless a listener calls `follow`
    Signal<Point> moved;
    Signal<Point> released;

    void follow() { isFollowed_ = true; }
    void letGo() { isFollowed_ = false; }
    bool isFollowed() const { return isFollowed_; }

    Point start() const { return start_; }
    Point startOnScreen() const { return startOnScreen_; }
    const Sample& last() const { return last_; }                             // of the press and the moves
    const std::optional<Sample>& beforeLast() const { return beforeLast_; }  // none until it has moved

private:
    void onDown(platform::MouseEvent& event);
    void onMove(platform::MouseEvent& event);
    void onUp(platform::MouseEvent& event);
    std::optional<Point> placeOf(const platform::MouseEvent& event) const;

    const WeakRef<GUIContainer> widget_;
    const std::pair<const char*, platform::EventListener> listeners_[3];  // on the stage
    bool isFollowed_ = false;
    Point start_;
    Point startOnScreen_;
    Sample last_;
    std::optional<Sample> beforeLast_;
};

}  // namespace fern
