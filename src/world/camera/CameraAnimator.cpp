/*
 * Flies the view by tweening x and y of a small object of its own and copying them into the camera
 * on every update. Both ways to set out go through start, which first drops the flight under way;
 * they differ in the easing and in whether somebody is told of the arrival. The camera stays
 * locked until the flight ends or is reset.
 */
#include "world/camera/CameraAnimator.h"

#include <cmath>

#include "platform/base/Property.h"
#include "platform/run/Tween.h"
#include "world/camera/Camera.h"
#include "world/map/TransformationUtil.h"

namespace fern {

using platform::Tween;

namespace {

constexpr double MOVE_SPEED = 0.7;  // seconds for 1000 units of the world

}  // namespace

// The tween reaches the fields by name, so the names that start hands over have to be in this
// table.
const Property* CameraAnimator::Center::property(std::string_view name) const {
    static constexpr Property table[] = {fern::property<&Center::x>("x"), fern::property<&Center::y>("y")};
    return findProperty(table, name, Object::property(name));
}

void CameraAnimator::animateTo(Point target) { start(target, platform::Ease::quadOut, {}); }

void CameraAnimator::animateToAndNotify(Point target, const Callback<>& callback) {
    start(target, platform::Ease::linear, callback);
}

void CameraAnimator::reset() {
    Tween::killOf(currentCenter_.get());
    camera_.unlock();
}

void CameraAnimator::start(Point target, platform::EaseFunction ease, const Callback<>& callback) {
    // This unlocks the camera, so the lock has to come after it.
    reset();
    camera_.lock();
    const Point from = TransformationUtil::screenCenterToWorld();
    currentCenter_ = make<Center>(from);
    // The time grows with the way: 2000 units take 0.7 * 2000 / 1000 = 1.4 seconds.
    const double seconds = MOVE_SPEED * distance(from, target) / 1000;
    Tween::to(
        currentCenter_, seconds, {{"x", target.x}, {"y", target.y}},
        {.ease = ease, .onUpdate = bind(this, &CameraAnimator::follow), .onComplete = bind(this, [this, callback] {
                                                                            // The unlock comes before the callback, so that a
                                                                            // flight begun in the callback keeps its own lock.
                                                                            follow();
                                                                            camera_.unlock();
                                                                            callback();
                                                                        })});
}

void CameraAnimator::follow() { camera_.setCenterPosition(currentCenter_->x, currentCenter_->y); }

}  // namespace fern
