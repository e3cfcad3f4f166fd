#pragma once

#include <span>
#include <vector>

#include "platform/stage/Geometry.h"

namespace fern::lumencore {

// The outline by which a touch finds a renderable, in the units of its node.
class Hitmask {
public:
    // A new outline, which the wanted thickness applies to as before.
    void setOutline(std::span<const Point> outline);
    // The four corners of a box that may be turned: top left, bottom left, bottom right, top right.
    void setQuad(Point topLeft, Point bottomLeft, Point bottomRight, Point topRight);
    void setBox(double left, double top, double right, double bottom);
    const std::vector<Point>& outline() const { return outline_; }

    // Whether a point of the screen lies inside the outline as a node places it.
    bool hitTest(double x, double y, double translationX, double translationY, double scaleX, double scaleY) const;

    // How far the outline is grown outwards, so that small things are easy to hit. Changes of up to 1 wait until they
    // add up to more.
    double thickness() const { return thickness_; }
    void setThickness(double thickness);

private:
    void revalidate();
    void grow(double distance);

    std::vector<Point> outline_;
    double thickness_ = 0;
    double appliedThickness_ = 0;
};

}  // namespace fern::lumencore
