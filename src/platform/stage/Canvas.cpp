/*
 * Wraps Cairo image surfaces for drawing and for direct access to their pixels. The public
 * constructor lets Cairo provide the memory, while sparse maps pages from the system; both end in
 * the private constructor, which takes over the surface and opens a context on it. The static
 * helpers take a context as an argument, so they also serve code that was handed one without its
 * Canvas.
 */
#include "platform/stage/Canvas.h"

#include <new>
#include <sys/mman.h>

#include "platform/stage/Bitmap.h"

namespace fern::platform {

namespace {

// Zeros from the system, which spends memory on them page by page.
struct Pages {
    explicit Pages(std::size_t size)
        : length(size), first(mmap(nullptr, size, PROT_READ | PROT_WRITE, MAP_PRIVATE | MAP_ANONYMOUS, -1, 0)) {
        // mmap reports failure by MAP_FAILED, not by null. It also refuses a length of 0.
        if (first == MAP_FAILED) throw std::bad_alloc();
    }
    ~Pages() { munmap(first, length); }
    Pages(const Pages&) = delete;

    const std::size_t length;
    void* const first;
};

}  // namespace

Canvas::Canvas(int width, int height)
    : Canvas(width, height, cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height)) {}

Canvas::Canvas(int width, int height, cairo_surface_t* surface)
    : width_(width), height_(height), surface_(surface, cairo_surface_destroy),
      context_(cairo_create(surface), cairo_destroy) {
    // Cairo returns an object even on failure, and a context made for a failed surface takes on
    // its error, so one check covers both.
    if (cairo_status(context()) != CAIRO_STATUS_SUCCESS) throw std::bad_alloc();
}

Canvas Canvas::sparse(int width, int height) {
    // Cairo tells user data apart by the address of the key, so it has to be static.
    static constexpr cairo_user_data_key_t key{};
    auto pages = std::make_unique<Pages>(std::size_t(width) * std::size_t(height) * 4);
    cairo_surface_t* surface = cairo_image_surface_create_for_data(static_cast<unsigned char*>(pages->first),
                                                                   CAIRO_FORMAT_ARGB32, width, height, width * 4);
    Canvas canvas(width, height, surface);
    // From here the surface owns the pages and frees them when its last holder lets go. Until then
    // unique_ptr does, in case the constructor above throws.
    cairo_surface_set_user_data(surface, &key, pages.release(), [](void* held) { delete static_cast<Pages*>(held); });
    return canvas;
}

std::span<std::uint32_t> Canvas::pixels() {
    // Flushing finishes pending drawing before the pixels are read; marking them dirty tells Cairo
    // not to rely on what it knew of them.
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
    // The transparent source lets the caller fill as usual and leaves no trace.
    if (!bitmap.surface() || !matrix.isInvertible()) return cairo_set_source_rgba(context, 0, 0, 0, 0);

    cairo_set_source_surface(context, bitmap.surface(), 0, 0);
    // A Cairo pattern matrix leads from the drawing to the picture, so a picture shown at twice
    // its size needs a scale of 0.5.
    const Matrix back = matrix.inverted();
    const cairo_matrix_t form{back.a, back.b, back.c, back.d, back.tx, back.ty};
    cairo_pattern_t* pattern = cairo_get_source(context);
    cairo_pattern_set_matrix(pattern, &form);
    cairo_pattern_set_extend(pattern, CAIRO_EXTEND_PAD);
    cairo_pattern_set_filter(pattern, smoothing ? CAIRO_FILTER_GOOD : CAIRO_FILTER_NEAREST);
}

}  // namespace fern::platform
