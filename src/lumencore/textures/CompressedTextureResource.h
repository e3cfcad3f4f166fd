#pragma once

#include "lumencore/textures/TextureResource.h"
#include "platform/base/Value.h"

namespace fern::lumencore {

// Texels from a texture container, with all the levels that it holds.
class CompressedTextureResource : public TextureResource {
public:
    explicit CompressedTextureResource(Device& device, std::string name = {})
        : TextureResource(device, std::move(name)) {}

    void dispose() override;

    // Throws "Invalid ATF." for a container that is damaged or too large for the GPU.
    void loadFromByteArray(Bytes container);

    // A texture that is filled later. `ready` follows, unless the GPU context is lost meanwhile; then `loadFromTexture`
    // may take it over.
    static Ref<platform::GpuTexture> createTextureAsync(Device& device, Bytes container, const Callback<>& ready);
    void loadFromTexture(const Ref<platform::GpuTexture>& texture, const Bytes& container);

private:
    void uploadContainer(const Bytes& container);
};

}  // namespace fern::lumencore
