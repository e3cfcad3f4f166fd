/*
 * Keeps a polygon that touches are tested against, grown by a wanted thickness. Each new outline
 * starts ungrown, with appliedThickness_ at 0, and revalidate() then brings it up to thickness_
 * through grow(). hitTest() takes the screen point back into the outline's units instead of moving
 * the corners.
 */
#include "lumencore/scene/Hitmask.h"

#include <algorithm>
#include <cmath>

#include "lumencore/scene/Geom.h"

namespace fern::lumencore {

namespace {

// Of length 1, or 0 between points that coincide.
Point direction(Point from, Point to) {
    const double length = distance(from, to);
    return length > 0 ? Point{(to.x - from.x) / length, (to.y - from.y) / length} : Point{};
}

}  // namespace

void Hitmask::setOutline(std::span<const Point> outline) {
    outline_.assign(outline.begin(), outline.end());
    appliedThickness_ = 0;
    revalidate();
}

void Hitmask::setQuad(Point topLeft, Point bottomLeft, Point bottomRight, Point topRight) {
    const Point corners[] = {topLeft, bottomLeft, bottomRight, topRight};
    setOutline(corners);
}

void Hitmask::setBox(double left, double top, double right, double bottom) {
    setQuad({left, top}, {left, bottom}, {right, bottom}, {right, top});
}

// The even-odd rule: a way out of the outline crosses an odd number of edges.
bool Hitmask::hitTest(double x, double y, double translationX, double translationY, double scaleX,
                      double scaleY) const {
    const Point point = {(x - translationX) / scaleX, (y - translationY) / scaleY};
    bool inside = false;
    for (std::size_t i = 0, j = outline_.size() - 1; i < outline_.size(); j = i++) {
        const Point &a = outline_[i], &b = outline_[j];
        // An edge from y 0 to y 10 counts for a point at 0 but not at 10, so an outline passing
        // through a corner is crossed once there. Level edges are skipped too, which keeps the
        // division below from dividing by 0.
        if ((a.y <= point.y) == (b.y <= point.y)) continue;
        if (point.x < a.x + (b.x - a.x) * (point.y - a.y) / (b.y - a.y)) inside = !inside;
    }
    return inside;
}

void Hitmask::setThickness(double thickness) {
    thickness_ = thickness;
    revalidate();
}

void Hitmask::revalidate() {
    // Negative when the outline must shrink. Going from 0 to 0.6 changes nothing yet; going on to
    // 1.2 grows it by the whole 1.2.
    const double missing = thickness_ - appliedThickness_;
    if (std::abs(missing) > 1) grow(missing);
}

// Moves each corner along the bisector of its edges.
void Hitmask::grow(double distance) {
    // Corners that coincide have no edge between them.
    outline_.erase(std::unique(outline_.begin(), outline_.end()), outline_.end());
    while (outline_.size() > 1 && outline_.back() == outline_.front()) outline_.pop_back();
    if (outline_.size() < 2) return;

    const double side = Geom::polygonArea(outline_) < 0 ? 1 : -1;
    // Taken before the loop, because the first corner has already moved when the last one needs
    // this edge.
    const Point closing = direction(outline_.back(), outline_.front());
    Point before = closing;
    for (std::size_t i = 0; i < outline_.size(); ++i) {
        Point& corner = outline_[i];
        const Point after = i + 1 < outline_.size() ? direction(corner, outline_[i + 1]) : closing;
        // For the top left of a box the edges (-1, 0) and (0, 1) give (-0.71, 0.71), so a distance
        // of 10 moves that corner by about -7 on both axes.
        const Point bisector = direction({}, {before.x + after.x, before.y + after.y});
        corner = {corner.x - side * bisector.y * distance, corner.y + side * bisector.x * distance};
        before = after;
    }
    appliedThickness_ += distance;
}

}  // namespace fern::lumencore
