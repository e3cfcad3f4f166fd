#pragma once

#include <cstdint>
#include <optional>

#include "platform/stage/Event.h"
#include "platform/stage/Geometry.h"

namespace fern::platform {

// Whose a quick second tap is.
//
// It was meant for what the first one hit, and that has had its tap. So a tap that comes soon after another one and
// near it belongs to nobody: it pays nothing twice, presses no button that has just come there, and does not fall
// through a window that closes. No button and no window has to see to that by itself.
//
// Where quick taps are wanted, each of them counts as long as all fall on the same ground: the map, or the arrows of a
// list. On the display list each object is a ground of its own.
//
// What answers to a press, not to a tap, is told of it by `MouseEvent::isSecondHalf`.
class DoubleTap {
public:
    static constexpr int milliseconds = 400;
    static constexpr double fingerWidth = 0.25;  // inches

    static bool isNear(Point one, Point other);

    bool isSecondHalf(Point place) const;
    // `ground` is empty where quick taps are not wanted.
    bool belongsToNobody(Point place, const Ref<Object>& ground) const;
    // Called when everybody has heard of the tap: what it brings may take its time.
    void remember(Point place, const Ref<Object>& ground);

private:
    struct Tap {
        std::int64_t time;
        Point place;
        WeakRef<Object> ground;
    };

    std::optional<Tap> last_;  // that belonged to somebody
};

// The stage hears it before a tap that hits nothing on the display list: on which ground does it fall? On the stage
// itself, unless somebody knows better.
//
// Where something has just come, or is on its way, it takes no taps yet, and nor does what it covers. Such a tap is
// refused. It was nobody's first, so whoever taps again at once is heard.
class GroundQuestion : public Event {
public:
    static constexpr const char* TYPE = "findGround";

    GroundQuestion(Point place, Ref<Object> ground) : Event(TYPE), place(place), ground_(std::move(ground)) {}

    const Point place;

    void answer(Ref<Object> ground) {  // empty where quick taps are not wanted
        ground_ = std::move(ground);
        isAnswered_ = true;
    }
    void refuseTap() { isAnswered_ = isRefused_ = true; }
    bool isAnswered() const { return isAnswered_; }
    bool isRefused() const { return isRefused_; }
    const Ref<Object>& ground() const { return ground_; }

private:
    Ref<Object> ground_;
    bool isAnswered_ = false;
    bool isRefused_ = false;
};

}  // namespace fern::platform
