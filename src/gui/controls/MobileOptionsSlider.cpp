/*
 * Turns a drag along a track into a percentage. Presses and moves pass through `slideTo`, which
 * limits and snaps the length, shows it and decides whether to report; `setSliderPercent` goes
 * straight to `showLength` and stays silent. `length_` holds the state, so the fill can be cropped
 * once its picture arrives.
 */
#include "gui/controls/MobileOptionsSlider.h"

#include <algorithm>
#include <cmath>

#include "gui/controls/Finger.h"
#include "gui/pictures/GUIAssets.h"

namespace fern {

namespace {

constexpr double range = 378;
// Without steps, a release reports at most 376 / 378, about 99.5 percent; steps can still round
// that up to 100.
constexpr double releaseRange = 376;
constexpr double lead = 40;  // the knob runs so far ahead of the finger, which would hide it
constexpr double knobX = -10;
// Begins at -40, where the lead makes the length exactly 0.
constexpr Rectangle pressArea{-lead, -14, range + lead, 38};

}  // namespace

MobileOptionsSlider::MobileOptionsSlider(Report report, bool continuous, double initialPercent, int steps)
    : report_(std::move(report)), continuous_(continuous), steps_(steps), finger_(make<Finger>(*this)) {
    addImage("progress_bar_bg", {189, 14});
    fill_ = add(make<GUIImage>(), {0, 13});
    knob_ = addImage("progress_bar_switch_ipad");

    finger_->pressed.add(bind(this, &MobileOptionsSlider::onPressed));
    finger_->moved.add(bind(this, &MobileOptionsSlider::onMoved));
    finger_->released.add(bind(this, &MobileOptionsSlider::onReleased));

    setSliderPercent(initialPercent);
    // Before the picture exists `showLength` moves only the knob, so the length is shown again
    // here.
    fill_->imageCreated.addOnce(bind(this, [this] { showLength(length_); }));
    GUIAssets::loadAssetToRenderer(*fill_, "progress_bar_ipad", bind(this, [this] {
        showLength(length_);
        report_(length_ / range * 100, false);
    }));
}

MobileOptionsSlider::~MobileOptionsSlider() = default;

void MobileOptionsSlider::setSliderPercent(double percent) { showLength(range * percent / 100); }

void MobileOptionsSlider::onPressed(Point place) {
    if (!pressArea.contains(place.x, place.y)) return;
    finger_->follow();
    slideTo(place.x + lead);
}

void MobileOptionsSlider::onMoved(Point place) {
    // Only x counts: a finger may stray above or below the track.
    if (place.x >= pressArea.x && place.x < pressArea.right()) slideTo(place.x + lead);
}

void MobileOptionsSlider::onReleased(Point place) { slideTo(std::clamp(place.x + lead, 0.0, releaseRange)); }

void MobileOptionsSlider::slideTo(double length) {
    length = std::min(length, range);
    // With 4 steps, a length of 200 is 2.1 steps, which rounds to 2 and gives 189.
    if (steps_ > 0) length = std::round(length / range * steps_) / steps_ * range;
    showLength(length);
    // `Finger` stops following before it announces the release, so a slider that is not continuous
    // reports just then, with false.
    if (continuous_ || !finger_->isFollowed()) report_(length / range * 100, finger_->isFollowed());
}

void MobileOptionsSlider::showLength(double length) {
    length_ = length;
    knob_->setX(length + knobX);
    if (fill_->hasImage()) fill_->cropWidth(fill_->originalImageWidth() * length / range);
}

}  // namespace fern
