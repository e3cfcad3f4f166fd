/*
 * Builds outlines as lists of segments, either from SVG-like text or from points and simple
 * shapes. Everything round ends up as cubic curves, so users of a path have just four kinds of
 * segment to handle. Relative steps and `bendTo` depend on the segments already present, as both
 * start from `last`.
 */
#include "sandbox/packer/paint/Path.h"

#include <algorithm>
#include <cctype>
#include <stdexcept>
#include <string>

namespace fern::packer {
namespace {

constexpr double roundness = 0.5523;  // of a curve that stands for a quarter circle

// Eats the text from the front and remembers the last letter. It holds a view, so the text has to
// outlive it.
class PathReader {
public:
    explicit PathReader(std::string_view text) : text_(text) {}

    // Returns 0 at the end of the text. Where a number follows instead of a letter, the last
    // command is repeated: `L 1 2 3 4` draws two lines.
    char command() {
        skip();
        if (text_.empty()) return 0;
        if (std::isalpha(static_cast<unsigned char>(text_[0]))) {
            last_ = text_[0];
            text_.remove_prefix(1);
        }
        return last_;
    }
    Point point(Point from) {
        // Two initialisers in one declaration run from left to right, so x is read before y.
        double x = number(), y = number();
        return std::islower(static_cast<unsigned char>(last_)) ? Point{from.x + x, from.y + y} : Point{x, y};
    }

private:
    void skip() {
        while (!text_.empty() && (text_[0] == ',' || std::isspace(static_cast<unsigned char>(text_[0])))) {
            text_.remove_prefix(1);
        }
    }
    double number() {
        skip();
        std::size_t length = 0;
        // `stod` needs a string of its own; copying a short piece avoids copying the whole rest
        // for each number. It throws where no number begins.
        auto value = std::stod(std::string(text_.substr(0, 24)), &length);
        text_.remove_prefix(length);
        return value;
    }

    std::string_view text_;
    char last_ = 0;
};

}  // namespace

Path::Path(std::string_view text) {
    PathReader reader(text);
    while (char command = reader.command()) {
        // Taken once for each command: the points of a small `c` all count from where the curve
        // starts, not from each other. From (10, 10), `c 1 0 2 0 3 0` ends at (13, 10).
        const Point from = last();
        switch (std::toupper(static_cast<unsigned char>(command))) {
        case 'M':
            moveTo(reader.point(from));
            break;
        case 'L':
            lineTo(reader.point(from));
            break;
        case 'Q': {
            // Read in a statement of its own, because the order in which arguments are evaluated
            // is not fixed and the points could be swapped.
            auto a = reader.point(from);
            bendTo(a, reader.point(from));
            break;
        }
        case 'C': {
            auto a = reader.point(from), b = reader.point(from);
            curveTo(a, b, reader.point(from));
            break;
        }
        case 'Z':
            close();
            break;
        default:
            throw std::runtime_error("no path: \"" + std::string(text) + "\"");
        }
    }
}

Path Path::polygon(const std::vector<Point>& points) {
    auto path = line(points);
    path.close();
    return path;
}

Path Path::line(const std::vector<Point>& points) {
    Path path;
    // The first point moves, the others draw lines; no points give an empty path.
    for (auto& p : points) path.segments_.empty() ? path.moveTo(p) : path.lineTo(p);
    return path;
}

// A Catmull-Rom spline: it passes through the points, and the direction at each one follows the
// line between its neighbours. Needs at least one point.
Path Path::smooth(const std::vector<Point>& points, bool closed) {
    Path path;
    const auto count = int(points.size());
    // Neighbours past the ends wrap round when closed; in an open line the end point stands in for
    // them.
    auto at = [&](int i) { return closed ? points[(i + count) % count] : points[std::clamp(i, 0, count - 1)]; };
    path.moveTo(points[0]);
    for (int i = 0; i < (closed ? count : count - 1); ++i) {
        const Point a = at(i - 1), b = at(i), c = at(i + 1), d = at(i + 2);
        // For a (0, 0), b (6, 0), c (12, 6) and d (12, 12) the control points are (8, 1) and (11,
        // 4).
        path.curveTo({b.x + (c.x - a.x) / 6, b.y + (c.y - a.y) / 6}, {c.x - (d.x - b.x) / 6, c.y - (d.y - b.y) / 6}, c);
    }
    if (closed) path.close();
    return path;
}

Path Path::ellipse(Point centre, double rx, double ry) {
    // The huge radius is cut to half of each side in `rounded`, so the straight pieces shrink to
    // nothing.
    return rounded({centre.x - rx, centre.y - ry, 2 * rx, 2 * ry}, 1e9);
}

Path Path::rounded(const Rectangle& area, double radius) {
    // Each direction is limited by itself: radius 15 on an area of 100 by 20 gives corners 15 wide
    // and 10 high.
    const double rx = std::min(radius, area.width / 2), ry = std::min(radius, area.height / 2);
    // Distance of the control points from the corner: about 4.48 for a radius of 10.
    const double kx = rx * (1 - roundness), ky = ry * (1 - roundness);
    const double l = area.x, t = area.y, r = area.right(), b = area.bottom();
    Path path;
    path.moveTo({l + rx, t});
    path.lineTo({r - rx, t});
    path.curveTo({r - kx, t}, {r, t + ky}, {r, t + ry});
    path.lineTo({r, b - ry});
    path.curveTo({r, b - ky}, {r - kx, b}, {r - rx, b});
    path.lineTo({l + rx, b});
    path.curveTo({l + kx, b}, {l, b - ky}, {l, b - ry});
    path.lineTo({l, t + ry});
    path.curveTo({l, t + ky}, {l + kx, t}, {l + rx, t});
    path.close();
    return path;
}

// The exact cubic form of a quadratic curve: both control points lie two thirds of the way to `a`.
// From (0, 0) by (3, 6) to (6, 0) they are (2, 4) and (4, 4).
void Path::bendTo(Point a, Point p) {
    const Point from = last();
    curveTo({from.x + (a.x - from.x) * 2 / 3, from.y + (a.y - from.y) * 2 / 3},
            {p.x + (a.x - p.x) * 2 / 3, p.y + (a.y - p.y) * 2 / 3}, p);
}

Path Path::on(const Matrix& plane) const {
    Path path = *this;
    for (auto& segment : path.segments_) {
        for (auto& point : segment.points) point = plane.apply(point);
    }
    return path;
}

// Appended as they are, with nothing to join them.
Path Path::operator+(const Path& other) const {
    Path path = *this;
    path.segments_.insert(path.segments_.end(), other.segments_.begin(), other.segments_.end());
    return path;
}

Rectangle Path::bounds() const {
    double left = 1e9, top = 1e9, right = -1e9, bottom = -1e9;
    for (auto& segment : segments_) {
        // Counts just the points that a kind uses; the unused ones would otherwise stretch the
        // box.
        const int count = segment.kind == Segment::close ? 0 : segment.kind == Segment::curve ? 3 : 1;
        for (int i = 0; i < count; ++i) {
            auto& p = segment.points[i];
            left = std::min(left, p.x), right = std::max(right, p.x);
            top = std::min(top, p.y), bottom = std::max(bottom, p.y);
        }
    }
    return {left, top, right - left, bottom - top};
}

// Where the newest segment that has points ends: the third point of a curve, the first of a line
// or move.
Point Path::last() const {
    for (auto i = segments_.rbegin(); i != segments_.rend(); ++i) {
        if (i->kind == Segment::curve) return i->points[2];
        if (i->kind != Segment::close) return i->points[0];
    }
    return {};
}

}  // namespace fern::packer
