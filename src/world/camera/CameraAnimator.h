#pragma once

#include "platform/base/Callback.h"
#include "platform/run/Ease.h"
#include "platform/stage/Geometry.h"

namespace fern {

class Camera;

// Moves the view smoothly to a point of the world. Meanwhile the camera is locked.
class CameraAnimator : public Object {
public:
    explicit CameraAnimator(Camera& camera) : camera_(camera) {}

    void animateTo(Point target);
    void animateToAndNotify(Point target, const Callback<>& callback);
    void reset();  // stops where it is; nobody is notified

private:
    // What the tween moves.
    struct Center : Object {
        explicit Center(Point point) : x(point.x), y(point.y) {}
        const Property* property(std::string_view name) const override;

        double x;
        double y;
    };

    void start(Point target, platform::EaseFunction ease, const Callback<>& callback);
    void follow();

    Camera& camera_;
    Ref<Center> currentCenter_;
};

}  // namespace fern
