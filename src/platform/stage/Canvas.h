#pragma once

#include <cairo.h>
#include <cstdint>
#include <memory>
#include <span>

#include "platform/stage/Geometry.h"

namespace fern::platform {

class Bitmap;

// A picture to draw on with Cairo: premultiplied ARGB, transparent at first. For the display list's own sources only.
class Canvas {
public:
    Canvas(int width, int height);
    // For a large one that stays almost empty: it takes memory only where it is drawn on.
    static Canvas sparse(int width, int height);

    cairo_t* context() const { return context_.get(); }
    const std::shared_ptr<cairo_surface_t>& surface() const { return surface_; }
    int width() const { return width_; }
    int height() const { return height_; }
    std::span<std::uint32_t> pixels();  // what was drawn up to now, to read or to change, rows without gaps

    void transform(const Matrix& matrix) { transform(context(), matrix); }
    static void transform(cairo_t* context, const Matrix& matrix);
    static Matrix matrixOf(cairo_t* context);
    static Rectangle drawable(cairo_t* context);  // what is not clipped away, in present units
    static void setColor(cairo_t* context, std::uint32_t color, double alpha);
    // To fill with a bitmap, whose edge goes on for ever.
    static void setPicture(cairo_t* context, const Bitmap& bitmap, const Matrix& matrix, bool smoothing);

private:
    Canvas(int width, int height, cairo_surface_t* surface);

    int width_;
    int height_;
    std::shared_ptr<cairo_surface_t> surface_;
    std::shared_ptr<cairo_t> context_;
};

}  // namespace fern::platform
