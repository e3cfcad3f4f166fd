#include "platform/stage/Canvas.h"

#include <new>

#include "platform/stage/Bitmap.h"

namespace fern::platform {

Canvas::Canvas(int width, int height)
    : width_(width), height_(height),
      surface_(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height), cairo_surface_destroy),
      context_(cairo_create(surface_.get()), cairo_destroy) {
    if (cairo_status(context()) != CAIRO_STATUS_SUCCESS) throw std::bad_alloc();
}

std::span<std::uint32_t> Canvas::pixels() {
    cairo_surface_flush(surface_.get());
    cairo_surface_mark_dirty(surface_.get());
    auto* first = reinterpret_cast<std::uint32_t*>(cairo_image_surface_get_data(surface_.get()));
    return {first, std::size_t(width_) * std::size_t(height_)};
}

void Canvas::transform(cairo_t* context, const Matrix& matrix) {
    const cairo_matrix_t form{matrix.a, matrix.b, matrix.c, matrix.d, matrix.tx, matrix.ty};
    cairo_transform(context, &form);
}

Matrix Canvas::matrixOf(cairo_t* context) {
    cairo_matrix_t form;
    cairo_get_matrix(context, &form);
    return {form.xx, form.yx, form.xy, form.yy, form.x0, form.y0};
}

Rectangle Canvas::drawable(cairo_t* context) {
    double left, top, right, bottom;
    cairo_clip_extents(context, &left, &top, &right, &bottom);
    return {left, top, right - left, bottom - top};
}

void Canvas::setColor(cairo_t* context, std::uint32_t color, double alpha) {
    cairo_set_source_rgba(context, (color >> 16 & 255) / 255.0, (color >> 8 & 255) / 255.0, (color & 255) / 255.0,
                          alpha);
}

void Canvas::setPicture(cairo_t* context, const Bitmap& bitmap, const Matrix& matrix, bool smoothing) {
    if (!bitmap.surface() || !matrix.isInvertible()) return cairo_set_source_rgba(context, 0, 0, 0, 0);

    cairo_set_source_surface(context, bitmap.surface(), 0, 0);
    const Matrix back = matrix.inverted();
    const cairo_matrix_t form{back.a, back.b, back.c, back.d, back.tx, back.ty};
    cairo_pattern_t* pattern = cairo_get_source(context);
    cairo_pattern_set_matrix(pattern, &form);
    cairo_pattern_set_extend(pattern, CAIRO_EXTEND_PAD);
    cairo_pattern_set_filter(pattern, smoothing ? CAIRO_FILTER_GOOD : CAIRO_FILTER_NEAREST);
}

}  // namespace fern::platform
