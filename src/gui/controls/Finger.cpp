#include "gui/controls/Finger.h"

#include "core/G.h"
#include "gui/windows/MobilePopupManager.h"
#include "platform/run/Clock.h"
#include "platform/stage/InputEvents.h"
#include "platform/stage/Stage.h"

namespace fern {

using platform::MouseEvent;

namespace {

Point toLocal(const lumencore::Node& node, Point onScreen) {
    const Point outer = node.parent() ? toLocal(*node.parent(), onScreen) : onScreen;
    return {(outer.x - node.x()) / node.scaleX(), (outer.y - node.y()) / node.scaleY()};
}

bool isWithinReach(const GUIContainer& widget) {
    for (const GUIContainer* outer = &widget; outer; outer = outer->parent()) {
        if (!outer->visible() || !outer->mouseEnabled()) return false;
        if (auto* window = dynamic_cast<const MobilePopupWindow*>(outer)) return window->hasAttention();
    }
    return !G::popwMgr || !G::popwMgr->showsWindow();
}

}  // namespace

Finger::Finger(GUIContainer& widget)
    : widget_(&widget), listeners_{{"mouseDown", bind(this, &Finger::onDown)},
                                   {"mouseMove", bind(this, &Finger::onMove)},
                                   {"mouseUp", bind(this, &Finger::onUp)}} {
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

void Finger::onDown(MouseEvent& event) {
    letGo();
    const auto place = placeOf(event);
    if (!place || !isWithinReach(*widget_.lock())) return;

    start_ = *place;
    startOnScreen_ = {event.stageX, event.stageY};
    last_ = {*place, platform::Clock::now()};
    beforeLast_.reset();
    pressed.dispatch(*place);
}

void Finger::onMove(MouseEvent& event) {
    const auto place = isFollowed_ ? placeOf(event) : std::nullopt;
    if (!place) return;
    beforeLast_ = std::exchange(last_, {*place, platform::Clock::now()});
    moved.dispatch(*place);
}

void Finger::onUp(MouseEvent& event) {
    if (!std::exchange(isFollowed_, false)) return;
    if (const auto place = placeOf(event)) released.dispatch(*place);
}

}  // namespace fern
