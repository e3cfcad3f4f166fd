#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "platform/base/Object.h"
#include "platform/stage/Geometry.h"

namespace fern::platform {

class DisplayObject;

// A picture in memory: 32-bit ARGB, straight alpha, rows from the top.
class Bitmap : public Object {
public:
    Bitmap(int width, int height, std::uint32_t fill = 0);

    int width() const { return width_; }
    int height() const { return height_; }
    std::span<std::uint32_t> pixels() { return pixels_; }
    std::span<const std::uint32_t> pixels() const { return pixels_; }
    std::uint32_t pixel(int x, int y) const;  // 0 outside

    void fill(const Rectangle& area, std::uint32_t color);
    void copy(const Bitmap& source, int x, int y);
    void draw(const DisplayObject& object, const Matrix& matrix);
    void dispose();  // frees the memory at once; the size becomes 0

private:
    int width_;
    int height_;
    std::vector<std::uint32_t> pixels_;
};

}  // namespace fern::platform
