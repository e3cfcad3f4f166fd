/*
 * Draws a bar whose thumb takes the share of the width that the visible items have in the list.
 * setScale has to come first, as it works out the travel that setPosition needs. setPosition moves
 * the thumb, slides the bar in and notes the time; the timer that hideWhenPossible starts slides
 * it out after a rest.
 */
#include "gui/lists/ScrollBar.h"

#include <algorithm>
#include <cmath>

#include "core/G.h"
#include "core/time/TimeManager.h"
#include "gui/widgets/GUIImage.h"
#include "platform/run/Clock.h"
#include "platform/run/Tween.h"

namespace fern {

using platform::Tween;

namespace {

constexpr int capWidth = 8;
constexpr int outY = 50;
constexpr double slideInSeconds = 0.4;
constexpr double slideOutSeconds = 0.7;
constexpr int restMilliseconds = 300;  // before it slides out

void stretch(GUIImage& image, double width) {
    image.setScaleX(1);
    if (image.localWidth() > 0) image.setScaleX(width / image.localWidth());
}

}  // namespace

ScrollBar::ScrollBar(std::string_view background, std::string_view fill, std::string_view side, double width)
    : width_(width), background_(addImage(background, {0, outY})), thumb_(addGroup({0, outY})),
      fill_(thumb_->addImage(fill)), leftCap_(thumb_->addImage(side, {-5, 0})),
      rightCap_(thumb_->addImage(side, {5, 0, -1, 1})) {
    stretch(*background_, width);
}

ScrollBar::~ScrollBar() = default;

void ScrollBar::dispose() {
    abortHiding();
    GUIContainer::dispose();
}

void ScrollBar::setScale(double visibleItems, double scrollPositions) {
    lastShown_.reset();
    scrollPositions_ = scrollPositions;
    const double whole = scrollPositions > 0 ? width_ * visibleItems / (scrollPositions + visibleItems) : width_;
    // The caps take 8 units at either end. With a width of 400, 4 items in view and 6 positions,
    // whole is 160, length 144 and travel_ 256.
    const double length = std::max(2.0, std::trunc(whole) - 2 * capWidth);
    travel_ = width_ - length;

    stretch(*fill_, length);
    leftCap_->setX(-length / 2 + 1);
    rightCap_->setX(length / 2 - 1);
    if (scrollPositions <= 0) thumb_->setX(0);
}

void ScrollBar::setPosition(double position, bool showIn) {
    if (!(scrollPositions_ > 0)) return;
    // The thumb's origin is its middle: with a travel of 256 over 6 positions, position 0 gives
    // -128, 3 gives 0 and 6 gives 128.
    thumb_->setX(travel_ / scrollPositions_ * position - travel_ / 2);
    if (!showIn) return;
    if (!isIn_) slideTo(true, slideInSeconds);
    lastShown_ = platform::Clock::now();
}

void ScrollBar::hideWhenPossible() {
    // The timer comes first: hideIfResting takes itself off it when the bar slides out, which may
    // happen in the call right below.
    G::timeMgr->timer.add(bind(this, &ScrollBar::hideIfResting));
    hideIfResting();
}

void ScrollBar::hideIfResting() {
    if (lastShown_ && platform::Clock::now() - *lastShown_ <= restMilliseconds) return;
    slideTo(false, slideOutSeconds);
    abortHiding();
}

void ScrollBar::abortHiding() {
    if (G::timeMgr) G::timeMgr->timer.remove(bind(this, &ScrollBar::hideIfResting));
}

void ScrollBar::hide() {
    isIn_ = false;
    for (const Ref<GUIContainer>& part : children()) {
        // A slide that still runs would move the part away from outY again.
        Tween::killOf(part.get());
        part->setY(outY);
    }
}

void ScrollBar::slideTo(bool isIn, double seconds) {
    isIn_ = isIn;
    Tween::to(background_, seconds, {{"y", isIn ? -1.0 : outY}});
    Tween::to(thumb_, seconds, {{"y", isIn ? 0.0 : outY}});
}

}  // namespace fern
