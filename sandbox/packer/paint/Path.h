#pragma once

#include <numbers>
#include <string_view>
#include <vector>

#include "platform/stage/Geometry.h"

namespace fern::packer {

constexpr double turn = 2 * std::numbers::pi;  // a whole one, in radians

// An outline of lines and curves.
class Path {
public:
    struct Segment {
        enum Kind { move, line, curve, close } kind;
        Point points[3];
    };

    Path() = default;
    // The letters of SVG paths, as far as needed: M L Q C Z, and small ones for steps from the last point.
    explicit Path(std::string_view text);

    static Path polygon(const std::vector<Point>& points);
    static Path line(const std::vector<Point>& points);  // open
    static Path smooth(const std::vector<Point>& points, bool closed = true);
    static Path ellipse(Point centre, double rx, double ry);
    static Path rounded(const Rectangle& area, double radius);

    void moveTo(Point p) { segments_.push_back({Segment::move, {p}}); }
    void lineTo(Point p) { segments_.push_back({Segment::line, {p}}); }
    void curveTo(Point a, Point b, Point p) { segments_.push_back({Segment::curve, {a, b, p}}); }
    void bendTo(Point a, Point p);  // one control point
    void close() { segments_.push_back({Segment::close, {}}); }

    Path moved(double x, double y) const { return on({1, 0, 0, 1, x, y}); }
    Path on(const Matrix& plane) const;
    Path operator+(const Path& other) const;

    const std::vector<Segment>& segments() const { return segments_; }
    Rectangle bounds() const;  // of all points, control points included

private:
    Point last() const;

    std::vector<Segment> segments_;
};

}  // namespace fern::packer
