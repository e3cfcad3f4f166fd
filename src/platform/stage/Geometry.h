#pragma once

#include <algorithm>
#include <cmath>

namespace fern {

struct Point {
    double x = 0;
    double y = 0;
    bool operator==(const Point&) const = default;
};

inline double distance(Point from, Point to) { return std::hypot(to.x - from.x, to.y - from.y); }

struct Rectangle {
    double x = 0;
    double y = 0;
    double width = 0;
    double height = 0;

    double right() const { return x + width; }
    double bottom() const { return y + height; }
    Point center() const { return {x + width / 2, y + height / 2}; }
    bool isEmpty() const { return width <= 0 || height <= 0; }
    bool contains(double px, double py) const { return px >= x && py >= y && px < right() && py < bottom(); }
    bool intersects(const Rectangle& other) const {
        return x < other.right() && other.x < right() && y < other.bottom() && other.y < bottom();
    }
    // A line has an edge, though it covers nothing.
    Rectangle grown(double edge) const {
        return width <= 0 && height <= 0 ? *this : Rectangle{x - edge, y - edge, width + 2 * edge, height + 2 * edge};
    }
    Rectangle united(const Rectangle& other) const {
        if (isEmpty()) return other;
        if (other.isEmpty()) return *this;
        const double left = std::min(x, other.x), top = std::min(y, other.y);
        return {left, top, std::max(right(), other.right()) - left, std::max(bottom(), other.bottom()) - top};
    }
    bool operator==(const Rectangle&) const = default;
};

// Whole pixels.
struct PixelArea {
    int x = 0;
    int y = 0;
    int width = 0;
    int height = 0;

    static PixelArea around(const Rectangle& area);
    int right() const { return x + width; }
    int bottom() const { return y + height; }
    bool isEmpty() const { return width <= 0 || height <= 0; }
    PixelArea united(const PixelArea& other) const;
    PixelArea common(const PixelArea& other) const;  // the part that lies in both
    bool operator==(const PixelArea&) const = default;
};

// x' = a x + c y + tx, y' = b x + d y + ty
struct Matrix {
    double a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

    Point apply(Point point) const { return {a * point.x + c * point.y + tx, b * point.x + d * point.y + ty}; }
    Rectangle apply(const Rectangle& area) const;  // the upright box around the result
    double scale() const;                          // the factor by which lengths grow, on average
    bool isInvertible() const;
    Matrix inverted() const;  // the way back, or the same matrix where there is none
    // First `this`, then `next`.
    Matrix then(const Matrix& next) const;
    static Matrix placed(double x, double y, double scaleX, double scaleY, double rotationDegrees);
};

}  // namespace fern
