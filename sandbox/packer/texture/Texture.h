#pragma once

#include <vector>

#include "sandbox/packer/paint/Picture.h"

namespace fern::packer {

// The container that the game uploads. Sides are powers of two; `levels` counts the largest one.
std::vector<std::uint8_t> plainTexture(const Picture& picture, int levels = 1);
std::vector<std::uint8_t> blockTexture(const Picture& picture, int levels = 1);

// The blocks of one level: 16 bytes for 4 x 4 texels.
std::vector<std::uint8_t> compressBlocks(const Picture& picture);

}  // namespace fern::packer
