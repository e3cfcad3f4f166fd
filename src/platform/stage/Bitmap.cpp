/*
 * Keeps a picture as straight ARGB pixels and hands it to Cairo in the premultiplied form that
 * Cairo draws. Changes go through edit, which drops the cached surface and signals before the
 * pixels are written; surface builds the cache again when it is next asked for. draw goes the
 * other way: it paints an object on a premultiplied Canvas and blends the result into the straight
 * pixels.
 */
#include "platform/stage/Bitmap.h"

#include <algorithm>
#include <cairo.h>

#include "platform/base/Errors.h"
#include "platform/stage/Canvas.h"
#include "platform/stage/DisplayObject.h"

namespace fern::platform {

namespace {

std::size_t checkedSize(int width, int height) {
    // Both limits apply: 16384 x 1024 has exactly 16777216 pixels and passes, 16384 x 1025 does
    // not.
    if (width < 0 || height < 0 || width > Bitmap::maxSide || height > Bitmap::maxSide ||
        std::int64_t(width) * height > Bitmap::maxPixels)
        throw Error("A bitmap of " + std::to_string(width) + " x " + std::to_string(height) + " is not possible.");
    return std::size_t(width) * std::size_t(height);
}

std::uint32_t premultiplied(std::uint32_t color) {
    const std::uint32_t alpha = color >> 24;
    if (alpha == 255) return color;
    if (alpha == 0) return 0;
    std::uint32_t result = alpha << 24;
    // Adding 127 rounds to the nearest value: red 255 at alpha 128 gives (32640 + 127) / 255 =
    // 128, so 0x80FF0000 becomes 0x80800000.
    for (int shift = 0; shift < 24; shift += 8) result |= ((color >> shift & 255) * alpha + 127) / 255 << shift;
    return result;
}

bool isOpaque(std::span<const std::uint32_t> pixels) {
    return std::ranges::all_of(pixels, [](std::uint32_t color) { return color >> 24 == 255; });
}

// A premultiplied colour over a straight one.
std::uint32_t over(std::uint32_t source, std::uint32_t target) {
    const std::uint32_t sourceAlpha = source >> 24, targetAlpha = target >> 24;
    if (sourceAlpha == 0) return target;
    if (sourceAlpha == 255) return source;

    const std::uint32_t kept = targetAlpha * (255 - sourceAlpha);  // of 255 * 255
    const std::uint32_t alpha = sourceAlpha * 255 + kept;
    std::uint32_t result = (alpha + 127) / 255 << 24;
    for (int shift = 0; shift < 24; shift += 8) {
        const std::uint32_t added = (source >> shift & 255) * 255 * 255;
        // The source already contains its alpha and the target doesn't, so only the target is
        // weighted by kept; dividing by alpha makes the sum straight again. For 0x80800000 over
        // opaque white, kept is 32385 and alpha 65025, which gives red 255 and green 127. alpha
        // can't be 0 here, as a source alpha of 0 has returned above.
        const std::uint32_t mixed = (added + (target >> shift & 255) * kept + alpha / 2) / alpha;
        result |= std::min(mixed, 255u) << shift;
    }
    return result;
}

}  // namespace

Bitmap::Bitmap(int width, int height, std::uint32_t fill)
    : width_(width), height_(height), pixels_(checkedSize(width, height), fill) {}

Bitmap::Bitmap(int width, int height, std::vector<std::uint32_t> pixels)
    : width_(width), height_(height), pixels_(std::move(pixels)) {
    if (pixels_.size() != checkedSize(width, height)) throw Error("A bitmap needs one colour a pixel.");
}

std::span<std::uint32_t> Bitmap::edit() {
    // An opaque surface points into pixels_ and any other is a copy of them, so neither may be
    // kept over a change. Listeners hear of it before the caller writes and must not ask for the
    // surface yet.
    surface_.reset();
    changed.dispatch();
    return pixels_;
}

std::uint32_t Bitmap::pixel(int x, int y) const {
    if (x < 0 || y < 0 || x >= width_ || y >= height_) return 0;
    return pixels_[std::size_t(y) * std::size_t(width_) + std::size_t(x)];
}

void Bitmap::fill(const Rectangle& area, std::uint32_t color) {
    const PixelArea part = PixelArea::around(area).common({0, 0, width_, height_});
    const auto pixels = edit();
    for (int y = part.y; y < part.bottom(); ++y)
        std::fill_n(pixels.begin() + std::ptrdiff_t(y) * width_ + part.x, part.width, color);
}

void Bitmap::copy(const Bitmap& source, int x, int y) {
    // Clipped to this bitmap. With x = -3 the part begins at column 0, so reading starts at source
    // column 0 - (-3) = 3.
    const PixelArea part = PixelArea{x, y, source.width_, source.height_}.common({0, 0, width_, height_});
    const auto pixels = edit();
    for (int row = part.y; row < part.bottom(); ++row)
        std::copy_n(source.pixels_.begin() + std::ptrdiff_t(row - y) * source.width_ + (part.x - x), part.width,
                    pixels.begin() + std::ptrdiff_t(row) * width_ + part.x);
}

void Bitmap::draw(const DisplayObject& object, const Matrix& matrix) {
    const PixelArea part = PixelArea::around(matrix.apply(object.paintedBounds())).common({0, 0, width_, height_});
    if (part.isEmpty()) return;

    Canvas canvas(part.width, part.height);
    // Shifts the drawing so that pixel (part.x, part.y) of the bitmap falls on (0, 0) of the
    // canvas, which is no larger than the part.
    canvas.transform(matrix.then({1, 0, 0, 1, double(-part.x), double(-part.y)}));
    object.draw(canvas.context());

    // Only after the object was drawn: if it shows this very bitmap, drawing it builds the surface
    // that has to be dropped before the pixels change.
    const auto pixels = edit();
    auto source = canvas.pixels().begin();
    for (int y = part.y; y < part.bottom(); ++y) {
        auto target = pixels.begin() + std::ptrdiff_t(y) * width_ + part.x;
        for (int x = 0; x < part.width; ++x, ++target) *target = over(*source++, *target);
    }
}

void Bitmap::dispose() {
    // Lets go of the surface first, as it may point into pixels_. With no pixels left, surface
    // then answers null.
    edit();
    width_ = height_ = 0;
    pixels_ = {};
}

cairo_surface_t* Bitmap::surface() const {
    if (surface_ || pixels_.empty()) return surface_.get();
    if (isOpaque(pixels_)) {  // premultiplied as it stands, so nothing is copied
        auto* bytes = reinterpret_cast<unsigned char*>(const_cast<std::uint32_t*>(pixels_.data()));  // only read
        surface_.reset(cairo_image_surface_create_for_data(bytes, CAIRO_FORMAT_ARGB32, width_, height_, width_ * 4),
                       cairo_surface_destroy);
        return surface_.get();
    }

    Canvas canvas(width_, height_);
    std::transform(pixels_.begin(), pixels_.end(), canvas.pixels().begin(), premultiplied);
    // Shared with the canvas, so it outlives it.
    surface_ = canvas.surface();
    return surface_.get();
}

}  // namespace fern::platform
