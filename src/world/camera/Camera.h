#pragma once

#include <algorithm>

#include "platform/base/Signal.h"
#include "platform/stage/Stage.h"
#include "world/camera/CameraAnimator.h"

namespace fern {

// What the player sees of the village: a point of the world in the middle of the screen, and a zoom.
//
// The view never leaves the village's background. The zoom has soft limits, which a pinch can overstep for as long as
// the fingers hold it, and hard ones.
class Camera : public Object {
public:
    static constexpr double backgroundWidth = 5632;
    static constexpr double backgroundHeight = 3328;
    static constexpr bool inFullscreen = false;  // it never switches the display

    Signal<> zoomChanged;    // on every frame too, unless a window or a pinch holds the zoom
    Signal<> screenResized;  // windows find their middle anew

    explicit Camera(const Ref<platform::Stage>& stage);

    // --- In units of the world

    Point getCenterPosition() const { return center_; }
    void setCenterPosition(double x, double y);
    void moveCenter(double dx, double dy) { setCenterPosition(center_.x + dx, center_.y + dy); }
    double currentWidth() const { return width_ / zoom_; }
    double currentHeight() const { return height_ / zoom_; }
    Point wellInView(Point place) const;  // the nearest with room around it, also for a text

    double currentZoom() const { return zoom_; }  // in hundredths
    void setCurrentZoom(double zoom);
    double restingZoom(double zoom) const { return std::clamp(zoom, minZoom_, maxZoom_); }  // the nearest that stays

    // --- Moving by itself. While it does, fingers do not move it.

    void animateTo(Point target) { animator_->animateTo(target); }
    void animateToAndNotify(Point target, const Callback<>& callback) {
        animator_->animateToAndNotify(target, callback);
    }
    void stopFlight() { animator_->reset(); }  // where it is; nobody is notified
    void lock() { isLocked_ = true; }
    void unlock() { isLocked_ = false; }
    bool isLocked() const { return isLocked_; }

    void reset();  // as at the start
    void updateSize(double width, double height);

private:
    void animateZoom();
    void clamp();
    void updateLayersPosition();

    const Ref<platform::Stage> stage_;
    const Ref<CameraAnimator> animator_ = make<CameraAnimator>(*this);
    const double zoomFactor_;  // larger screens show things larger
    const double maxZoom_ = zoomFactor_;
    const double absoluteMaxZoom_ = 1.3 * zoomFactor_;
    const double minZoom_ = 0.6 * zoomFactor_;
    const double absoluteMinZoom_ = 0.4 * zoomFactor_;

    Point center_;
    double zoom_ = 1;
    double width_ = 0;  // of the view, in pixels
    double height_ = 0;
    bool isLocked_ = false;
};

}  // namespace fern
