/*
 * Turns pictures into the bytes of an ATF container: each level is encoded by the lambda of its
 * format, and the container takes its size from the first level.
 */
#include "sandbox/packer/texture/Texture.h"

#include <algorithm>
#include <iterator>

#include "platform/gpu/AtfFile.h"

namespace fern::packer {
namespace {

using platform::AtfFile;
using platform::TextureFormat;
using Texels = std::vector<std::uint8_t>;

// Each further level is halved from the one before it, not from the original. A count of 1 or less
// still gives the picture itself.
std::vector<Picture> levelsOf(const Picture& picture, int count) {
    std::vector<Picture> levels = {picture};
    while (int(levels.size()) < count) levels.push_back(levels.back().halved());
    return levels;
}

template<class TexelsOf>
Texels container(const std::vector<Picture>& levels, TextureFormat format, const TexelsOf& texelsOf) {
    std::vector<Texels> parts;
    std::transform(levels.begin(), levels.end(), std::back_inserter(parts), texelsOf);
    // Reads levels[0], so there must be at least one level, the largest first.
    return AtfFile::write(format, levels[0].width, levels[0].height, parts);
}

}  // namespace

std::vector<std::uint8_t> plainTexture(const Picture& picture, int levels) {
    return container(levelsOf(picture, levels), TextureFormat::plain, [](const Picture& level) {
        // Copies the four bytes of each texel in the order they have in memory.
        auto first = reinterpret_cast<const std::uint8_t*>(level.texels.data());
        return Texels(first, first + level.texels.size() * 4);
    });
}

std::vector<std::uint8_t> greyTexture(const std::vector<Picture>& levels) {
    return container(levels, TextureFormat::grey,
                     [](const Picture& level) { return Texels(level.texels.begin(), level.texels.end()); });
}

std::vector<std::uint8_t> blockTexture(const Picture& picture, Devices devices, int levels) {
    return container(levelsOf(picture, levels), TextureFormat::compressedAlpha,
                     [=](const Picture& level) { return compressBlocks(level, devices); });
}

}  // namespace fern::packer
