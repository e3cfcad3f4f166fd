#pragma once

#include <span>
#include <vector>

#include "platform/gpu/Gpu.h"

namespace fern::platform {

// Bytes of one picture of this size.
std::size_t levelLength(TextureFormat format, int width, int height);

// A texture container: a header, then the texels of every level, largest first.
struct AtfFile {
    TextureFormat format;
    int width;
    int height;
    std::vector<std::span<const std::uint8_t>> levels;  // inside the bytes that were read

    // Throws "Invalid ATF." for a bad or cut container, an unknown format and sides above the limit.
    static AtfFile read(std::span<const std::uint8_t> bytes, int largestSide);
    static std::vector<std::uint8_t> write(TextureFormat format, int width, int height,
                                           const std::vector<std::vector<std::uint8_t>>& levels);
};

}  // namespace fern::platform
