#pragma once

#include <cstdint>
#include <vector>

#include "platform/base/Callback.h"
#include "platform/stage/Bitmap.h"

struct _cairo;

namespace fern::platform {

// Vector drawing. Every shape is filled and outlined in the style that stands when it is added. `moveTo` and `lineTo`
// draw one shape up to the next change of style.
class Graphics {
public:
    explicit Graphics(Callback<> changed) : changed_(std::move(changed)) {}

    void clear();
    void lineStyle(double thickness, std::uint32_t color = 0, double alpha = 1);  // never thinner than a pixel
    void noLine();
    void beginFill(std::uint32_t color, double alpha = 1);
    void beginBitmapFill(const Ref<Bitmap>& bitmap, const Matrix& matrix = {});  // smooth, not repeated
    void endFill();
    void drawRect(double x, double y, double width, double height);
    void drawRoundRect(double x, double y, double width, double height, double ellipseWidth, double ellipseHeight);
    void drawCircle(double x, double y, double radius);
    void drawEllipse(double x, double y, double width, double height);
    void drawTriangles(const std::vector<Point>& corners);  // three each
    void moveTo(double x, double y);
    void lineTo(double x, double y);

    Rectangle bounds() const;
    bool contains(Point point) const;
    void paint(_cairo* canvas) const;

private:
    struct Style {
        bool filled = false;
        std::uint32_t fillColor = 0;
        double fillAlpha = 1;
        Ref<Bitmap> bitmap;
        Matrix bitmapMatrix;
        bool lined = false;
        std::uint32_t lineColor = 0;
        double lineAlpha = 1;
        double thickness = 0;
    };
    // Corners, or the ends and handles of curves after them.
    struct Stroke {
        enum class Kind { move, line, curve, close };
        Kind kind;
        Point points[3];

        Stroke(Kind of, Point a = {}, Point b = {}, Point c = {}) : kind(of), points{a, b, c} {}
    };
    struct Shape {
        Style style;
        std::vector<Stroke> strokes;
    };
    void add(std::vector<Stroke> strokes);
    void addRounded(double x, double y, double width, double height, double radiusX, double radiusY);
    void extend(Stroke stroke);
    static void trace(_cairo* canvas, const Shape& shape);

    std::vector<Shape> shapes_;
    Style style_;
    Point pen_;
    bool drawingLines_ = false;
    Callback<> changed_;
};

}  // namespace fern::platform
