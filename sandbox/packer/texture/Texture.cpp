#include "sandbox/packer/texture/Texture.h"

#include <bit>
#include <functional>

namespace fern::packer {
namespace {

std::vector<std::uint8_t> levelsOf(const Picture& picture, int levels, std::uint8_t format,
                                   const std::function<std::vector<std::uint8_t>(const Picture&)>& texels) {
    std::vector<std::uint8_t> bytes = {'A',
                                       'T',
                                       'F',
                                       0,
                                       0,
                                       0,
                                       format,
                                       std::uint8_t(std::bit_width(unsigned(picture.width)) - 1),
                                       std::uint8_t(std::bit_width(unsigned(picture.height)) - 1)};
    Picture level = picture;
    for (int i = 0; i < levels; ++i) {
        if (i > 0) level = level.halved();
        auto part = texels(level);
        bytes.insert(bytes.end(), part.begin(), part.end());
    }
    return bytes;
}

}  // namespace

std::vector<std::uint8_t> plainTexture(const Picture& picture, int levels) {
    return levelsOf(picture, levels, 0, [](const Picture& level) {
        auto first = reinterpret_cast<const std::uint8_t*>(level.texels.data());
        return std::vector<std::uint8_t>(first, first + level.texels.size() * 4);
    });
}

std::vector<std::uint8_t> blockTexture(const Picture& picture, int levels) {
    return levelsOf(picture, levels, 4, compressBlocks);
}

}  // namespace fern::packer
