/*
 * Keeps the centre and zoom of the view and turns them into the position and scale of the map
 * layers. A requested zoom may overstep the soft limits a little, and animateZoom() then draws it
 * back frame by frame. Changes of zoom, centre or screen size pass through clamp(), which fits the
 * centre to the background. Zoom and centre changes then move the layers, while signals tell
 * listeners about a new zoom or size.
 */
#include "world/camera/Camera.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <string>

#include "core/G.h"
#include "core/log/Logger.h"
#include "gui/display/StageUtil.h"
#include "gui/windows/MobilePopupManager.h"
#include "media/Layers.h"
#include "world/input/UserInputManager.h"

namespace fern {

namespace {

constexpr Point edgeRoom{160, 150};
constexpr double easing = 0.82;  // of what oversteps a soft limit, this much is left a frame later

// Rounds to two decimals: 1.236 becomes 1.24.
double clampPrecision(double zoom) { return std::floor(zoom * 100 + 0.5) / 100; }

// Follows a request beyond a soft limit ever more slowly.
double overstep(double limit, double zoom) {
    // With a limit of 2, a request for 3 gives 2.39. The arc tangent keeps the excess from growing
    // beyond 1, however large the request.
    return clampPrecision(limit + 2 / std::numbers::pi * std::atan(std::log(zoom - limit + 1)));
}

}  // namespace

// The starting zoom grows with the screen: a height of 768 gives 1.25, and 1536 gives 1.5.
Camera::Camera(const Ref<platform::Stage>& stage)
    : stage_(stage), zoomFactor_(1 + stage->fullScreenHeight() / 768.0 / 4) {
    Logger::warn("ZoomFactor: " + Value(zoomFactor_).toText());
    stage_->addEventListener("resize", bind(this, [this] { updateSize(stage_->stageWidth(), stage_->stageHeight()); }));
    reset();
    G::enterFrame.add(bind(this, &Camera::animateZoom));
}

void Camera::reset() {
    animator_->reset();
    zoom_ = clampPrecision(zoomFactor_);
    center_ = {stage_->stageWidth() / 2.0, stage_->stageHeight() / 2.0};
    updateSize(stage_->stageWidth(), stage_->stageHeight());
    zoomChanged.dispatch();
}

void Camera::updateSize(double width, double height) {
    StageUtil::stageWidth = width_ = width;
    StageUtil::stageHeight = height_ = height;
    // Clamping precedes the signal, so listeners already see a centre that fits the new size.
    clamp();
    screenResized.dispatch();
}

// --- Zoom

void Camera::setCurrentZoom(double zoom) {
    // Without this, a request that is no number would fail every comparison below and end at the
    // absolute minimum. Now the zoom stays as it was.
    if (std::isnan(zoom)) return;
    zoom_ = clampPrecision(zoom);
    if (zoom_ > maxZoom_) zoom_ = overstep(maxZoom_, zoom_);
    if (zoom_ < minZoom_) zoom_ = overstep(minZoom_, zoom_);  // far below the limit it is no number
    // The lower test is written as a negated >= so that it also catches the NaN that overstep()
    // can return. A plain < would let it through.
    if (zoom_ > absoluteMaxZoom_)
        zoom_ = clampPrecision(absoluteMaxZoom_);
    else if (!(zoom_ >= absoluteMinZoom_))
        zoom_ = clampPrecision(absoluteMinZoom_);
    clamp();
    zoomChanged.dispatch();
    updateLayersPosition();
}

// Brings the zoom back between its soft limits.
void Camera::animateZoom() {
    // The pull back rests while the player is still zooming or a window is open.
    if (G::inputMgr->isZooming() || G::popwMgr->showsWindow()) return;
    double zoom = zoom_;
    // With a limit of 2, a zoom of 2.39 becomes 2.32 in the next frame.
    if (zoom > maxZoom_)
        zoom = maxZoom_ + easing * (zoom - maxZoom_);
    else if (zoom < minZoom_)
        zoom = minZoom_ + easing * (zoom - minZoom_);
    zoom_ = clampPrecision(zoom);
    clamp();
    zoomChanged.dispatch();
    updateLayersPosition();
}

// --- Place

Point Camera::wellInView(Point place) const {
    // In a view 1000 wide centred at 500, x may range from 160 to 840, so 950 becomes 840. For a
    // view narrower than twice the edge room, the max with 0 keeps the bounds in order, as
    // std::clamp requires, and the result is the centre.
    const double x = std::max(0.0, currentWidth() / 2 - edgeRoom.x),
                 y = std::max(0.0, currentHeight() / 2 - edgeRoom.y);
    return {std::clamp(place.x, center_.x - x, center_.x + x), std::clamp(place.y, center_.y - y, center_.y + y)};
}

void Camera::setCenterPosition(double x, double y) {
    center_ = {x, y};
    clamp();
    updateLayersPosition();
}

// A view that is larger than the background shows it at its left and upper edge.
void Camera::clamp() {
    const double halfWidth = currentWidth() / 2, halfHeight = currentHeight() / 2;
    // The order of min and max decides when the view is too large: with a background of 1000 and a
    // view of 1200, min gives at most 400, then max lifts it to 600, so the left edge lies at 0.
    center_.x = std::max(std::min(center_.x, backgroundWidth - halfWidth), halfWidth);
    center_.y = std::max(std::min(center_.y, backgroundHeight - halfHeight), halfHeight);
}

void Camera::updateLayersPosition() {
    // Layers move against the centre: a view 1000 wide centred at 700 shifts them by -200. Adding
    // 0.5 before the floor rounds to whole units.
    G::layers->setLayersPosition(std::floor(currentWidth() / 2 - center_.x + 0.5),
                                 std::floor(currentHeight() / 2 - center_.y + 0.5), zoom_);
}

}  // namespace fern
