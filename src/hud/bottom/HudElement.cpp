/*
 * Keeps a target place and an easing, and later moves the element there from wherever it stands,
 * then calls back.
 */
#include "hud/bottom/HudElement.h"

#include "platform/run/Tween.h"

namespace fern {

void HudElement::setTutorialAnimation(Point place, platform::EaseFunction ease) {
    place_ = place;
    ease_ = ease;
}

void HudElement::startTutorialAnimation(const Callback<>& callback) {
    platform::Tween::to(this, revealSeconds, {{"x", place_.x}, {"y", place_.y}},
                        {.ease = ease_, .onComplete = callback});
}

}  // namespace fern
