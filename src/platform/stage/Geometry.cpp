/*
 * Does the arithmetic for placing objects: whole-pixel areas that cover rectangles, and matrices
 * that are built, chained, inverted and applied. A matrix takes a point to a*x + c*y + tx and b*x
 * + d*y + ty. The methods change nothing in place and return new values.
 */
#include "platform/stage/Geometry.h"

#include <cmath>
#include <numbers>

namespace fern {

PixelArea PixelArea::around(const Rectangle& area) {
    // Keeps the conversion to `int` in range, and the widths computed from two such edges as well.
    static constexpr double far = 1 << 24;
    const auto whole = [](double value) { return int(std::clamp(value, -far, far)); };
    if (area.isEmpty()) return {};
    // Rounds outwards so that partly covered pixels count: from 1.5 to 3.5 becomes left 1 and
    // width 3.
    const int left = whole(std::floor(area.x)), top = whole(std::floor(area.y));
    return {left, top, whole(std::ceil(area.right())) - left, whole(std::ceil(area.bottom())) - top};
}

PixelArea PixelArea::united(const PixelArea& other) const {
    if (isEmpty()) return other;
    if (other.isEmpty()) return *this;
    const int left = std::min(x, other.x), top = std::min(y, other.y);
    return {left, top, std::max(right(), other.right()) - left, std::max(bottom(), other.bottom()) - top};
}

PixelArea PixelArea::common(const PixelArea& other) const {
    const int left = std::max(x, other.x), top = std::max(y, other.y);
    const PixelArea both{left, top, std::min(right(), other.right()) - left, std::min(bottom(), other.bottom()) - top};
    return both.isEmpty() ? PixelArea() : both;
}

// The root of the area factor, so scales of 2 and 8 give 4; mirroring does not make it negative.
double Matrix::scale() const { return std::sqrt(std::abs(a * d - b * c)); }

bool Matrix::isInvertible() const {
    const double determinant = a * d - b * c;
    return determinant != 0 && std::isfinite(determinant) && std::isfinite(tx) && std::isfinite(ty);
}

Matrix Matrix::inverted() const {
    // Without an inverse the matrix comes back unchanged, so a caller that must know the
    // difference asks `isInvertible`.
    if (!isInvertible()) return *this;
    const double determinant = a * d - b * c;
    return {d / determinant,
            -b / determinant,
            -c / determinant,
            a / determinant,
            (c * ty - d * tx) / determinant,
            (b * tx - a * ty) / determinant};
}

Matrix Matrix::then(const Matrix& next) const {
    const Point origin = next.apply(Point{tx, ty});
    return {next.a * a + next.c * b,
            next.b * a + next.d * b,
            next.a * c + next.c * d,
            next.b * c + next.d * d,
            origin.x,
            origin.y};
}

Rectangle Matrix::apply(const Rectangle& area) const {
    if (area.isEmpty()) return {};
    // Rotation can make any corner the outermost: a square of 10 turned by 45 degrees needs a box
    // about 14.14 wide.
    const Point corners[] = {apply(Point{area.x, area.y}), apply(Point{area.right(), area.y}),
                             apply(Point{area.x, area.bottom()}), apply(Point{area.right(), area.bottom()})};
    Point low = corners[0], high = corners[0];
    for (const Point& corner : corners) {
        low = {std::min(low.x, corner.x), std::min(low.y, corner.y)};
        high = {std::max(high.x, corner.x), std::max(high.y, corner.y)};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

// Scales along the object's own axes first, then rotates, then moves.
Matrix Matrix::placed(double x, double y, double scaleX, double scaleY, double rotationDegrees) {
    if (rotationDegrees == 0) return {scaleX, 0, 0, scaleY, x, y};
    const double angle = rotationDegrees * std::numbers::pi / 180;
    const double cosine = std::cos(angle), sine = std::sin(angle);
    return {cosine * scaleX, sine * scaleX, -sine * scaleY, cosine * scaleY, x, y};
}

}  // namespace fern
