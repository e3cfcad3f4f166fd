/*
 * Copies, trims, halves and encodes blocks of texels held row by row. Colours stay multiplied by
 * alpha until `png`, which divides it out again because PNG stores straight colours.
 */
#include "sandbox/packer/paint/Picture.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <memory>
#include <stdexcept>
#include <string>

#include <png.h>

namespace fern::packer {

void Picture::put(const Picture& source, int x, int y) {
    // The columns of the source that land inside. With x at -3, a source 20 wide and a target 10
    // wide, columns 3 to 12 go to 0 to 9. They replace what was there, without blending.
    const int from = std::max(0, -x), to = std::min(source.width, width - x);
    if (from >= to) return;
    for (int row = std::max(0, -y); row < std::min(source.height, height - y); ++row) {
        auto line = source.texels.begin() + std::ptrdiff_t(row) * source.width;
        std::copy(line + from, line + to, texels.begin() + std::ptrdiff_t(row + y) * width + x + from);
    }
}

Picture Picture::trimmed() const {
    // The box starts inside out, and `r` and `b` lie one past the last texel. If nothing is found,
    // `l` stays at or above `r`.
    int l = width, t = height, r = 0, b = 0;
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            if (!alpha(at(x, y))) continue;
            l = std::min(l, x), r = std::max(r, x + 1);
            t = std::min(t, y), b = std::max(b, y + 1);
        }
    }
    if (l >= r) return Picture(1, 1);
    Picture result(r - l, b - t);
    result.put(*this, -l, -t);
    // Added to the old offset, so that the remaining texels keep their place relative to the
    // origin.
    result.left = left + l;
    result.top = top + t;
    return result;
}

Picture Picture::halved() const {
    Picture result(std::max(1, width / 2), std::max(1, height / 2));
    for (int y = 0; y < result.height; ++y) {
        for (int x = 0; x < result.width; ++x) {
            // The limit makes a side of 1 use its single texel twice.
            const int x0 = std::min(2 * x, width - 1), x1 = std::min(2 * x + 1, width - 1);
            const int y0 = std::min(2 * y, height - 1), y1 = std::min(2 * y + 1, height - 1);
            std::uint32_t texel = 0;
            for (int shift = 0; shift < 32; shift += 8) {
                auto channel = [&](int px, int py) { return at(px, py) >> shift & 255; };
                // Adding 2 rounds to the nearest value. As colours are multiplied by alpha, empty
                // texels do not tint the average.
                texel |= (channel(x0, y0) + channel(x1, y0) + channel(x0, y1) + channel(x1, y1) + 2) / 4 << shift;
            }
            result.at(x, y) = texel;
        }
    }
    return result;
}

std::vector<std::uint8_t> Picture::png() const {
    std::vector<std::uint8_t> straight(texels.size() * 4);
    for (std::size_t i = 0; i < texels.size(); ++i) {
        const unsigned a = texels[i] >> 24;
        for (int c = 0; c < 3; ++c) {
            const unsigned value = texels[i] >> (8 * c) & 255;
            // Value 64 at alpha 128 becomes 128. Alpha 0 has no colour to recover and must not be
            // divided by.
            straight[i * 4 + c] = std::uint8_t(a ? std::min(255u, (value * 255 + a / 2) / a) : 0);
        }
        straight[i * 4 + 3] = std::uint8_t(a);
    }
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = png_uint_32(width);
    image.height = png_uint_32(height);
    image.format = PNG_FORMAT_RGBA;
    // Prefers speed to a smaller result.
    image.flags = PNG_IMAGE_FLAG_FAST;

    // A file in memory grows with what is written. Room for the worst case would be as large as the texels.
    char* text = nullptr;
    std::size_t size = 0;
    std::FILE* file = open_memstream(&text, &size);
    const bool isWritten = file && png_image_write_to_stdio(&image, file, 0, straight.data(), 0, nullptr);
    // Closing brings `text` and `size` up to date, and the buffer may move while it grows, so
    // neither is used earlier. The owner then frees it, also when the next line throws.
    if (file) std::fclose(file);
    const std::unique_ptr<char, decltype(&std::free)> owner(text, &std::free);
    if (!isWritten) throw std::runtime_error(std::string("cannot write a PNG: ") + image.message);
    return {text, text + size};
}

}  // namespace fern::packer
