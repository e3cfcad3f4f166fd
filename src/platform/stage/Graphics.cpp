/*
 * Records drawing calls as a list of shapes and replays them through cairo to paint them or to
 * test a point. Each shape holds its own copy of the style, so later style changes leave it alone.
 * The closed figures come in whole through `add`, while `moveTo` and `lineTo` grow the last shape
 * as long as `drawingLines_` is set. Every style change and every `add` clears that flag, so the
 * next `lineTo` begins a new shape.
 */
#include "platform/stage/Graphics.h"

#include <algorithm>
#include <cairo.h>
#include <cmath>

#include "platform/stage/Canvas.h"

namespace fern::platform {

// --- Styles

void Graphics::clear() {
    // The style goes with the shapes: nothing is recorded afterwards until a fill or a line is
    // chosen again.
    shapes_.clear();
    style_ = {};
    pen_ = {};
    drawingLines_ = false;
    changed_();
}

void Graphics::lineStyle(double thickness, std::uint32_t color, double alpha) {
    style_.lined = true;
    // Zero still draws a line, since `trace` widens it to a pixel; only `noLine` turns the outline
    // off.
    style_.thickness = std::max(thickness, 0.0);
    style_.lineColor = color;
    style_.lineAlpha = alpha;
    drawingLines_ = false;
}

void Graphics::noLine() {
    style_.lined = false;
    drawingLines_ = false;
}

void Graphics::beginFill(std::uint32_t color, double alpha) {
    // Drops an earlier bitmap, which `paint` would otherwise prefer to the colour.
    endFill();
    style_.filled = true;
    style_.fillColor = color;
    style_.fillAlpha = alpha;
}

void Graphics::beginBitmapFill(const Ref<Bitmap>& bitmap, const Matrix& matrix) {
    endFill();
    style_.filled = true;
    style_.bitmap = bitmap;
    style_.bitmapMatrix = matrix;
}

void Graphics::endFill() {
    style_.filled = false;
    style_.bitmap = nullptr;
    drawingLines_ = false;
}

// --- Shapes

void Graphics::add(std::vector<Stroke> strokes) {
    drawingLines_ = false;
    // Without fill and line nothing is stored and no change is reported. `lineTo` sets
    // `drawingLines_` by the same condition, so the flag never stands without a shape to extend.
    if (!style_.filled && !style_.lined) return;
    shapes_.push_back({style_, std::move(strokes)});
    changed_();
}

void Graphics::drawRect(double x, double y, double width, double height) { addRounded(x, y, width, height, 0, 0); }
void Graphics::drawRoundRect(double x, double y, double width, double height, double ellipseWidth,
                             double ellipseHeight) {
    addRounded(x, y, width, height, ellipseWidth / 2, ellipseHeight / 2);
}
void Graphics::drawCircle(double x, double y, double radius) {
    addRounded(x - radius, y - radius, 2 * radius, 2 * radius, radius, radius);
}
void Graphics::drawEllipse(double x, double y, double width, double height) {
    addRounded(x, y, width, height, width / 2, height / 2);
}

void Graphics::addRounded(double x, double y, double width, double height, double radiusX, double radiusY) {
    using enum Stroke::Kind;
    const double right = x + width, bottom = y + height;
    // A corner takes at most half of each side. In a rectangle of 100 by 20, radii of 20 and 20
    // become 20 and 10.
    const double rx = std::min(radiusX, width / 2), ry = std::min(radiusY, height / 2);
    if (rx <= 0 || ry <= 0)
        return add({{move, {x, y}}, {line, {right, y}}, {line, {right, bottom}}, {line, {x, bottom}}, {close}});

    constexpr double handle = 0.44771525;  // of the radius, from the corner: a cubic curve that is nearly an ellipse
    // With a radius of 10 a handle lies about 4.48 from the corner, and so 5.52 from the end of
    // the arc.
    const double hx = rx * handle, hy = ry * handle;
    add({{move, {x + rx, y}},
         {line, {right - rx, y}},
         {curve, {right - hx, y}, {right, y + hy}, {right, y + ry}},
         {line, {right, bottom - ry}},
         {curve, {right, bottom - hy}, {right - hx, bottom}, {right - rx, bottom}},
         {line, {x + rx, bottom}},
         {curve, {x + hx, bottom}, {x, bottom - hy}, {x, bottom - ry}},
         {line, {x, y + ry}},
         {curve, {x, y + hy}, {x + hx, y}, {x + rx, y}},
         {close}});
}

void Graphics::drawTriangles(const std::vector<Point>& corners) {
    using enum Stroke::Kind;
    std::vector<Stroke> strokes;
    // Points left over after the last full three are ignored: seven corners make two triangles.
    for (std::size_t i = 0; i + 2 < corners.size(); i += 3) {
        // The cross product tells the direction. Corners (0,0), (0,1), (1,0) compare 0 < 1, so the
        // last two change places.
        Point a = corners[i], b = corners[i + 1], c = corners[i + 2];
        // All turn the same way, so that neighbours join without a seam.
        if ((b.x - a.x) * (c.y - a.y) < (c.x - a.x) * (b.y - a.y)) std::swap(b, c);
        strokes.insert(strokes.end(), {{move, a}, {line, b}, {line, c}, {close}});
    }
    if (!strokes.empty()) add(std::move(strokes));
}

void Graphics::moveTo(double x, double y) {
    // While lines are being drawn this starts another part of the same shape. Otherwise only the
    // pen moves, and the next `lineTo` begins its shape there.
    pen_ = {x, y};
    if (drawingLines_) extend({Stroke::Kind::move, pen_});
}

void Graphics::lineTo(double x, double y) {
    // Must come before the pen moves, because the shape starts at the old position. `add` clears
    // `drawingLines_`, so the flag is set only after it.
    if (!drawingLines_) add({{Stroke::Kind::move, pen_}});
    drawingLines_ = style_.filled || style_.lined;
    pen_ = {x, y};
    if (drawingLines_) extend({Stroke::Kind::line, pen_});
}

void Graphics::extend(Stroke stroke) {
    // Needs `drawingLines_` to be set: only then is the last shape the one that `lineTo` began.
    shapes_.back().strokes.push_back(stroke);
    changed_();
}

// --- Measures and drawing

Rectangle Graphics::bounds() const {
    Rectangle result;
    for (const Shape& shape : shapes_) {
        Point low{INFINITY, INFINITY}, high{-INFINITY, -INFINITY};
        for (const Stroke& stroke : shape.strokes) {
            // Closing has no points of its own, and its zeros would pull the box to the origin.
            // Curves count their handles too, so the box can be larger than the curve but not
            // smaller.
            const std::size_t count = stroke.kind == Stroke::Kind::close   ? 0
                                      : stroke.kind == Stroke::Kind::curve ? 3
                                                                           : 1;
            for (const Point& point : std::span(stroke.points, count)) {
                low = {std::min(low.x, point.x), std::min(low.y, point.y)};
                high = {std::max(high.x, point.x), std::max(high.y, point.y)};
            }
        }
        // Half of the line lies outside the path. A line from (0,0) to (10,0) with thickness 4
        // gives the box -2, -2, 14, 4. This also gives flat lines an area, without which `united`
        // would pass over them.
        const double edge = shape.style.lined ? std::max(shape.style.thickness, 1.0) / 2 : 0;
        result = result.united({low.x - edge, low.y - edge, high.x - low.x + 2 * edge, high.y - low.y + 2 * edge});
    }
    return result;
}

// Replaces the canvas's current path and sets the line's width and ends, but draws nothing. The
// callers fill, stroke or query the path that is left.
void Graphics::trace(cairo_t* canvas, const Shape& shape) {
    cairo_new_path(canvas);
    for (const auto& [kind, points] : shape.strokes) {
        switch (kind) {
        case Stroke::Kind::move:
            cairo_move_to(canvas, points[0].x, points[0].y);
            break;
        case Stroke::Kind::line:
            cairo_line_to(canvas, points[0].x, points[0].y);
            break;
        case Stroke::Kind::curve:
            cairo_curve_to(canvas, points[0].x, points[0].y, points[1].x, points[1].y, points[2].x, points[2].y);
            break;
        case Stroke::Kind::close:
            cairo_close_path(canvas);
            break;
        }
    }
    // The width is in the drawing's units, so one pixel is 1 / scale: at scale 0.5 a thickness of
    // 1 is widened to 2.
    cairo_set_line_width(canvas, std::max(shape.style.thickness, 1 / Canvas::matrixOf(canvas).scale()));
    cairo_set_line_cap(canvas, CAIRO_LINE_CAP_ROUND);
    cairo_set_line_join(canvas, CAIRO_LINE_JOIN_ROUND);
}

bool Graphics::contains(Point point) const {
    // One pixel is enough, since cairo answers these questions from the path alone, whatever the
    // size of the surface.
    static const Canvas scratch(1, 1);
    return std::ranges::any_of(shapes_, [&](const Shape& shape) {
        trace(scratch.context(), shape);
        return (shape.style.filled && cairo_in_fill(scratch.context(), point.x, point.y)) ||
               (shape.style.lined && cairo_in_stroke(scratch.context(), point.x, point.y));
    });
}

void Graphics::paint(cairo_t* canvas) const {
    for (const Shape& shape : shapes_) {
        const Style& style = shape.style;
        trace(canvas, shape);
        // The path is kept after filling so that the outline can use it. The outline comes second
        // and covers the inner half of its width.
        if (style.bitmap) {
            Canvas::setPicture(canvas, *style.bitmap, style.bitmapMatrix, true);
            cairo_fill_preserve(canvas);
        } else if (style.filled) {
            Canvas::setColor(canvas, style.fillColor, style.fillAlpha);
            cairo_fill_preserve(canvas);
        }
        if (style.lined) {
            Canvas::setColor(canvas, style.lineColor, style.lineAlpha);
            cairo_stroke_preserve(canvas);
        }
    }
    // The last shape's path is still there and would join whatever is drawn next on this canvas.
    cairo_new_path(canvas);
}

}  // namespace fern::platform
