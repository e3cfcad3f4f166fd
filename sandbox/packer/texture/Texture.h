#pragma once

#include <vector>

#include "sandbox/packer/paint/Picture.h"
#include "sandbox/packer/Plan.h"

namespace fern::packer {

// The container that the game uploads. `levels` counts the largest one.
std::vector<std::uint8_t> plainTexture(const Picture& picture, int levels = 1);
std::vector<std::uint8_t> blockTexture(const Picture& picture, Devices devices, int levels = 1);
// One byte a texel, from a drawing in greys for each level, the largest first.
std::vector<std::uint8_t> greyTexture(const std::vector<Picture>& levels);

// The blocks of one level: 16 bytes for 4 x 4 texels.
std::vector<std::uint8_t> compressBlocks(const Picture& picture, Devices devices);

}  // namespace fern::packer
