#include "sandbox/packer/texture/Texture.h"

#include <functional>

#include "platform/gpu/AtfFile.h"

namespace fern::packer {
namespace {

using platform::AtfFile;
using platform::TextureFormat;
using Texels = std::vector<std::uint8_t>;

Texels levelsOf(const Picture& picture, int levels, TextureFormat format,
                const std::function<Texels(const Picture&)>& texels) {
    std::vector<Texels> parts;
    for (Picture level = picture; int(parts.size()) < levels; level = level.halved()) parts.push_back(texels(level));
    return AtfFile::write(format, picture.width, picture.height, parts);
}

}  // namespace

std::vector<std::uint8_t> plainTexture(const Picture& picture, int levels) {
    return levelsOf(picture, levels, TextureFormat::plain, [](const Picture& level) {
        auto first = reinterpret_cast<const std::uint8_t*>(level.texels.data());
        return Texels(first, first + level.texels.size() * 4);
    });
}

std::vector<std::uint8_t> blockTexture(const Picture& picture, int levels) {
    return levelsOf(picture, levels, TextureFormat::compressedAlpha, compressBlocks);
}

}  // namespace fern::packer
