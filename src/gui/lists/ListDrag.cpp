/*
 * Turns a finger's signals and the wheel into moves of a list, along the list's own axis. A press
 * stops the list and takes hold of the finger, moves drag the list, and the release hands over the
 * last fling for coasting. The scroll bar is optional and follows the list's `updateSignal`, so it
 * also moves during glides.
 */
#include "gui/lists/ListDrag.h"

#include <algorithm>

#include "core/G.h"
#include "gui/controls/Finger.h"
#include "gui/lists/GUIScrollView.h"
#include "gui/lists/ScrollBar.h"
#include "platform/stage/Stage.h"
#include "platform/stage/WheelEvent.h"

namespace fern {

ListDrag::ListDrag(const Ref<GUIScrollView>& list, const Ref<GUIContainer>& beginsOn)
    : list_(list), beginsOn_(beginsOn), finger_(make<Finger>(*list)) {
    finger_->pressed.add(bind(this, &ListDrag::onPressed));
    finger_->moved.add(bind(this, &ListDrag::onMoved));
    finger_->released.add(bind(this, &ListDrag::onReleased));
    finger_->wheeled.add(bind(this, &ListDrag::onWheel));
}

ListDrag::~ListDrag() = default;

void ListDrag::setScrollBar(const Ref<ScrollBar>& bar) {
    scrollBar_ = bar;
    list_->updateSignal.add(bind(this, &ListDrag::moveScrollBar));
}

void ListDrag::setEnabled(bool enabled) {
    enabled_ = enabled;
    // Ends a drag under way; isUnder() turns down new presses and the wheel.
    if (!enabled) finger_->letGo();
}

bool ListDrag::isDragging() const { return finger_->isFollowed(); }

double ListDrag::along(Point way) const { return list_->isHorizontal() ? way.x : way.y; }

bool ListDrag::isUnder(Point onScreen) const {
    return enabled_ && (!beginsOn_ || beginsOn_->node->getHitNode(onScreen.x, onScreen.y));
}

void ListDrag::onPressed() {
    if (!isUnder(finger_->startOnScreen())) return;

    finger_->follow();
    list_->stop();
    moveScrollBar();
    if (scrollBar_) scrollBar_->abortHiding();
    began.dispatch();
}

void ListDrag::onMoved() { list_->moveBy(along(finger_->step())); }

void ListDrag::onReleased() {
    // Without a fling the list gets no speed, so it only springs back from an end or settles on an
    // item.
    if (const auto fling = finger_->fling())
        list_->moveByWithInertia(double(fling->milliseconds), along(fling->distance));
    else
        list_->moveByWithInertia(0, std::nullopt);
    if (scrollBar_) scrollBar_->hideWhenPossible();
}

// Quick notches add up.
void ListDrag::onWheel(platform::WheelEvent& event) {
    if (!isUnder({G::stage->mouseX(), G::stage->mouseY()})) return;
    event.preventDefault();
    // During a glide the selected item lags behind the target, so the next notch counts from the
    // target: three quick ones at item 2 lead to 5.
    const int from = list_->isScrolling() ? wheelItem_ : list_->getSelectedChildIndex();
    // The inner max() keeps the upper bound from falling below 0 in an empty list, which clamp()
    // doesn't allow.
    wheelItem_ = std::clamp(from + (event.notches < 0 ? 1 : -1), 0, std::max(list_->getChildrenAmount() - 1, 0));
    list_->moveToItem(wheelItem_);
}

void ListDrag::moveScrollBar() {
    if (scrollBar_) scrollBar_->setPosition(list_->getScrollPosition());
}

}  // namespace fern
