#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <vector>

#include "platform/base/Signal.h"
#include "platform/stage/Geometry.h"

struct _cairo_surface;

namespace fern::platform {

class DisplayObject;

// A picture in memory: 32-bit ARGB, straight alpha, rows from the top.
class Bitmap : public Object {
public:
    static constexpr int maxSide = 16384;
    static constexpr int maxPixels = 1 << 24;

    Signal<> changed;

    // Throws for a size below 0 or beyond the limits.
    Bitmap(int width, int height, std::uint32_t fill = 0);
    Bitmap(int width, int height, std::vector<std::uint32_t> pixels);

    int width() const { return width_; }
    int height() const { return height_; }
    std::span<const std::uint32_t> pixels() const { return pixels_; }
    std::span<std::uint32_t> edit();          // to be written at once; the display list follows
    std::uint32_t pixel(int x, int y) const;  // 0 outside

    void fill(const Rectangle& area, std::uint32_t color);
    void copy(const Bitmap& source, int x, int y);
    // Draws an object over what is there. The matrix takes the place of the object's own position, scale and rotation.
    void draw(const DisplayObject& object, const Matrix& matrix);
    void dispose();  // frees the memory at once; the size becomes 0

    // The same picture in the form that the display list draws, kept until the next change.
    _cairo_surface* surface() const;

private:
    int width_;
    int height_;
    std::vector<std::uint32_t> pixels_;
    mutable std::shared_ptr<_cairo_surface> surface_;
};

}  // namespace fern::platform
