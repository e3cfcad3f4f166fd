#include "sandbox/packer/texture/Texture.h"

#include <functional>

#include "platform/gpu/AtfFile.h"

namespace fern::packer {
namespace {

using platform::AtfFile;
using platform::TextureFormat;
using Texels = std::vector<std::uint8_t>;

Texels container(const Picture& picture, int levels, TextureFormat format,
                 const std::function<Texels(const Picture&)>& texelsOf) {
    std::vector<Texels> parts = {texelsOf(picture)};
    Picture level = picture;
    while (int(parts.size()) < levels) {
        level = level.halved();
        parts.push_back(texelsOf(level));
    }
    return AtfFile::write(format, picture.width, picture.height, parts);
}

}  // namespace

std::vector<std::uint8_t> plainTexture(const Picture& picture, int levels) {
    return container(picture, levels, TextureFormat::plain, [](const Picture& level) {
        auto first = reinterpret_cast<const std::uint8_t*>(level.texels.data());
        return Texels(first, first + level.texels.size() * 4);
    });
}

std::vector<std::uint8_t> blockTexture(const Picture& picture, int levels) {
    return container(picture, levels, TextureFormat::compressedAlpha, compressBlocks);
}

}  // namespace fern::packer
