#include "lumencore/textures/CompressedTextureResource.h"

#include "lumencore/Device.h"
#include "platform/gpu/AtfFile.h"
#include "platform/run/Loop.h"

namespace fern::lumencore {

using platform::AtfFile;
using platform::GpuTexture;
using platform::TextureFormat;

void CompressedTextureResource::dispose() {
    loaded_ = isLoading = false;
    TextureResource::dispose();
}

void CompressedTextureResource::loadFromByteArray(Bytes container) {
    AtfFile::read(container, device_.gpu->largestTexture());
    replaceTexture(bind(this, &CompressedTextureResource::uploadContainer, std::move(container)));
}

void CompressedTextureResource::uploadContainer(const Bytes& container) {
    const AtfFile file = AtfFile::read(container, device_.gpu->largestTexture());
    upload(file.width, file.height, file.format, [&](GpuTexture& texture) { texture.uploadLevels(file.levels); });
}

Ref<GpuTexture> CompressedTextureResource::createTextureAsync(Device& device, Bytes container,
                                                              const Callback<>& ready) {
    const AtfFile header = AtfFile::read(container, device.gpu->largestTexture());
    const Ref<GpuTexture> texture = device.gpu->createTexture(header.width, header.height, header.format);
    platform::Loop::deliver(
        bind(&device, [&device, texture, container = std::move(container), ready, context = device.contextNumber()] {
            if (!device.isContextValid() || context != device.contextNumber()) return;
            texture->uploadLevels(AtfFile::read(container, device.gpu->largestTexture()).levels);
            ready();
        }));
    return texture;
}

void CompressedTextureResource::loadFromTexture(const Ref<GpuTexture>& texture, const Bytes& container) {
    const TextureFormat format = AtfFile::read(container, device_.gpu->largestTexture()).format;
    replaceTexture(bind(this, [this, texture, format] { adopt(texture, format); }));
}

}  // namespace fern::lumencore
