/*
 * Passes a finger's movements on to the grid's scroll view. A press stops the pages and notes the
 * selected one, moves drag them, and the release turns one page from the noted one or slides back.
 * While the tutorial is not completed the constructor leaves before it makes the finger, so no
 * handler is connected.
 */
#include "gui/lists/GUISwipedGridContainer.h"

#include <cmath>

#include "core/G.h"
#include "gui/controls/Finger.h"
#include "gui/lists/GUIScrollView.h"
#include "hud/MobileUIScale.h"
#include "platform/stage/WheelEvent.h"
#include "quests/tutorial/Tutorial.h"

namespace fern {

namespace {

constexpr double defaultThreshold = 250;
constexpr double tremble = 20;  // of a finger that only taps

// A swipe begins between them, in a window's units from the screen's top.
constexpr double firstRow = 125, lastRow = 700;

}  // namespace

GUISwipedGridContainer::GUISwipedGridContainer(int rows, int columns, int xOffset, int yOffset, double pageOffset,
                                               double swipeThreshold)
    : GUIGridContainer(rows, columns, xOffset, yOffset, pageOffset),
      minSwipeToPageChange_(swipeThreshold > 0 ? swipeThreshold : defaultThreshold) {
    if (!Tutorial::isCompleted()) return;
    finger_ = make<Finger>(*this);
    finger_->pressed.add(bind(this, &GUISwipedGridContainer::onPressed));
    finger_->moved.add(bind(this, [this] { scrollView_->moveBy(finger_->step().x); }));
    finger_->released.add(bind(this, &GUISwipedGridContainer::onReleased));
    finger_->wheeled.add(bind(this, &GUISwipedGridContainer::onWheel));
}

GUISwipedGridContainer::~GUISwipedGridContainer() = default;

void GUISwipedGridContainer::onPressed() {
    // At a scale of 2 a press at 200 on the screen counts as 100, which lies above the first row
    // and is ignored.
    const double row = finger_->startOnScreen().y / G::uiScale->popupsScale;
    if (!scrollingAvailable || row <= firstRow || row >= lastRow) return;
    finger_->follow();
    scrollView_->stop();
    pageAtPress_ = scrollView_->getSelectedChildIndex();
}

double GUISwipedGridContainer::swipeDirection() const {
    const auto fling = finger_->fling();
    const bool isTooFastToBeTimed = fling && fling->milliseconds == 0;
    const double distance = finger_->last().x - finger_->start().x;
    // With the default of 250 a swipe of -300 turns to the next page, and one of -100 gives 0.
    // When the fling took 0 milliseconds, more than 20 is enough.
    return std::abs(distance) > (isTooFastToBeTimed ? tremble : minSwipeToPageChange_) ? distance : 0;
}

void GUISwipedGridContainer::onWheel(platform::WheelEvent& event) {
    if (!scrollingAvailable) return;
    event.preventDefault();
    scrollView_->moveByOneItem(event.notches);
}

void GUISwipedGridContainer::onReleased() {
    const double direction = swipeDirection();
    if (direction == 0) return scrollView_->alignToNearestPosition();
    // A long swipe has made the next page the selected one already.
    scrollView_->moveToItem(pageAtPress_ + (direction < 0 ? 1 : -1));
}

}  // namespace fern
