#include "gui/lists/ListDrag.h"

#include <cmath>

#include "gui/controls/Finger.h"
#include "gui/lists/GUIScrollView.h"
#include "gui/lists/ScrollBar.h"
#include "platform/run/Clock.h"

namespace fern {

ListDrag::ListDrag(const Ref<GUIScrollView>& list, const Ref<GUIContainer>& beginsOn)
    : list_(list), beginsOn_(beginsOn), finger_(make<Finger>(*list)) {
    finger_->pressed.add(bind(this, &ListDrag::onPressed));
    finger_->moved.add(bind(this, &ListDrag::onMoved));
    finger_->released.add(bind(this, &ListDrag::onReleased));
}

ListDrag::~ListDrag() = default;

void ListDrag::setScrollBar(const Ref<ScrollBar>& bar) {
    scrollBar_ = bar;
    list_->updateSignal.add(bind(this, &ListDrag::moveScrollBar));
}

void ListDrag::setEnabled(bool enabled) {
    enabled_ = enabled;
    if (!enabled) finger_->letGo();
}

bool ListDrag::isDragging() const { return finger_->isFollowed(); }

// In whole units, as the list's position is: otherwise it would fall behind a slow finger.
double ListDrag::along(Point place) const { return std::round(list_->isHorizontal() ? place.x : place.y); }

void ListDrag::onPressed() {
    const Point onScreen = finger_->startOnScreen();
    if (!enabled_ || (beginsOn_ && !beginsOn_->node->getHitNode(onScreen.x, onScreen.y))) return;

    finger_->follow();
    list_->stop();
    moveScrollBar();
    if (scrollBar_) scrollBar_->abortHiding();
    began.dispatch();
}

void ListDrag::onMoved(Point place) { list_->moveBy(along(place) - along(finger_->beforeLast()->place)); }

void ListDrag::onReleased(Point place) {
    if (const auto& from = finger_->beforeLast()) {
        list_->moveByWithInertia(double(platform::Clock::now() - from->time), along(place) - along(from->place));
    } else {
        list_->moveByWithInertia(0, std::nullopt);
    }
    if (scrollBar_) scrollBar_->hideWhenPossible();
}

void ListDrag::moveScrollBar() {
    if (scrollBar_) scrollBar_->setPosition(list_->getScrollPosition());
}

}  // namespace fern
