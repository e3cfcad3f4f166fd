/*
 * Offers the camera's interface with fixed answers: the zoom is 1, the centre is a default point,
 * and positions passed in are discarded.
 */
#pragma once

#include "platform/base/Signal.h"
#include "platform/stage/Geometry.h"
#include "platform/stage/Stage.h"

namespace fern {

// Placeholder: zoom, panning and their limits.
class Camera : public Object {
public:
    Signal<> screenResized;
    Signal<> zoomChanged;

    explicit Camera(const Ref<platform::Stage>&) {}

    double currentZoom() const { return 1; }
    Point getCenterPosition() const { return {}; }
    void setCenterPosition(double, double) {}
    void reset() {}
};

}  // namespace fern
