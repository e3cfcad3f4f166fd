/*
 * Tells a quick second tap from a new one by comparing its time, place and ground with the tap
 * last remembered.
 */
#include "platform/stage/DoubleTap.h"

#include "platform/device/Device.h"
#include "platform/run/Clock.h"

namespace fern::platform {

bool DoubleTap::isNear(Point one, Point other) {
    return distance(one, other) <= fingerWidth * Device::instance().facts.dotsPerInch;
}

bool DoubleTap::isSecondHalf(Point place) const {
    return last_ && Clock::now() - last_->time < milliseconds && isNear(place, last_->place);
}

bool DoubleTap::belongsToNobody(Point place, const Ref<Object>& ground) const {
    // A ground that no longer exists locks to null and so differs from the given one.
    return isSecondHalf(place) && (!ground || last_->ground.lock() != ground);
}

void DoubleTap::remember(Point place, const Ref<Object>& ground) { last_ = {Clock::now(), place, ground}; }

}  // namespace fern::platform
