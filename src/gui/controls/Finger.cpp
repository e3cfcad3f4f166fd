/*
 * Turns the stage's mouse events into presses, moves and releases in a widget's own units. Each
 * press within reach is announced, but moves and the release follow only if a listener calls
 * `follow` during it. Samples of place and time are kept along the way, from which `fling` works
 * out the speed at the end. The widget is held weakly, so events after its end are dropped.
 */
#include "gui/controls/Finger.h"

#include <cmath>

#include "core/G.h"
#include "gui/windows/MobilePopupManager.h"
#include "platform/run/Clock.h"
#include "platform/run/Loop.h"
#include "platform/stage/InputEvents.h"
#include "platform/stage/Stage.h"
#include "platform/stage/WheelEvent.h"

namespace fern {

using platform::MouseEvent;

namespace {

// Goes from the root inwards, undoing position and scale at each node. With a parent at 100 scaled
// by 2 and a node at 10 with scale 1, screen x 140 becomes 20, then 10.
Point toLocal(const lumencore::Node& node, Point onScreen) {
    const Point outer = node.parent() ? toLocal(*node.parent(), onScreen) : onScreen;
    return {(outer.x - node.x()) / node.scaleX(), (outer.y - node.y()) / node.scaleY()};
}

bool isWithinReach(const GUIContainer& widget) {
    for (const GUIContainer* outer = &widget; outer; outer = outer->parent()) {
        if (!outer->visible() || !outer->mouseEnabled()) return false;
        // The nearest window decides for what lies in it; a widget outside windows is reachable
        // only while none shows.
        if (auto* window = dynamic_cast<const MobilePopupWindow*>(outer)) return window->hasAttention();
    }
    return !G::popwMgr || !G::popwMgr->showsWindow();
}

}  // namespace

Finger::Finger(GUIContainer& widget)
    : widget_(&widget), listeners_{{"mouseDown", bind(this, &Finger::onDown)},
                                   {"mouseMove", bind(this, &Finger::onMove)},
                                   {"mouseUp", bind(this, &Finger::onUp)},
                                   {"mouseWheel", bind(this, &Finger::onWheel)}} {
    for (const auto& [type, listener] : listeners_) G::stage->addEventListener(type, listener);
}

Finger::~Finger() {
    if (!G::stage) return;
    for (const auto& [type, listener] : listeners_) G::stage->removeEventListener(type, listener);
}

std::optional<Point> Finger::placeOf(const MouseEvent& event) const {
    const Ref<GUIContainer> widget = widget_.lock();
    if (!widget || widget->isDisposed()) return std::nullopt;
    return toLocal(*widget->node, {event.stageX, event.stageY});
}

// A mouse or a screen reports more often than frames come, and its reports arrive in a bunch: they share one time.
Finger::Sample Finger::sampleAt(Point place) {
    // The first report of a frame reads the clock, later ones reuse that time.
    if (std::exchange(frame_, platform::Loop::frame()) != platform::Loop::frame()) frameTime_ = platform::Clock::now();
    return {place, frameTime_};
}

void Finger::onDown(MouseEvent& event) {
    letGo();
    const auto place = placeOf(event);
    // A place exists only if the widget does, so the lock can be dereferenced.
    if (!place || !isWithinReach(*widget_.lock())) return;

    isSecondHalf_ = event.isSecondHalf;
    start_ = *place;
    startOnScreen_ = {event.stageX, event.stageY};
    last_ = sampleAt(*place);
    beforeLast_.reset();
    pressed.dispatch(*place);
}

void Finger::onMove(MouseEvent& event) {
    const auto place = isFollowed_ ? placeOf(event) : std::nullopt;
    if (!place) return;
    const Sample before = std::exchange(last_, sampleAt(*place));
    // Keeps the newest sample from an earlier frame than the last. With a press at 0 and moves at
    // 16, 16 and 32 ms, it ends as the second one at 16, so a fling released at 32 spans 16 ms.
    if (!beforeLast_ || before.time != last_.time) beforeLast_ = before;
    // Rounds the places, not their difference: 10.2, 10.6, 11.0 give steps of 1 and 0, which add
    // up to the whole way.
    step_ = {std::round(place->x) - std::round(before.place.x), std::round(place->y) - std::round(before.place.y)};
    moved.dispatch(*place);
}

void Finger::onUp(MouseEvent& event) {
    // Cleared before the dispatch: listeners of `released` find `isFollowed` false.
    if (!std::exchange(isFollowed_, false)) return;
    const auto place = placeOf(event);
    if (!place) return;
    released_ = sampleAt(*place);
    released.dispatch(*place);
}

void Finger::onWheel(platform::WheelEvent& event) {
    const Ref<GUIContainer> widget = widget_.lock();
    if (widget && !widget->isDisposed() && isWithinReach(*widget)) wheeled.dispatch(event);
}

std::optional<Finger::Fling> Finger::fling() const {
    if (!beforeLast_) return std::nullopt;
    const Point from = beforeLast_->place, to = released_.place;
    return Fling{{to.x - from.x, to.y - from.y}, released_.time - beforeLast_->time};
}

}  // namespace fern
