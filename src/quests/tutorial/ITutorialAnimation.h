#pragma once

#include "platform/base/Callback.h"
#include "platform/run/Ease.h"
#include "platform/stage/Geometry.h"

namespace fern {

// A part of the HUD that the tutorial can bring onto the screen.
class ITutorialAnimation {
public:
    virtual void setTutorialAnimation(Point place, platform::EaseFunction ease) = 0;  // for the animation to come
    virtual void startTutorialAnimation(const Callback<>& callback = {}) = 0;

protected:
    virtual ~ITutorialAnimation() = default;
};

}  // namespace fern
