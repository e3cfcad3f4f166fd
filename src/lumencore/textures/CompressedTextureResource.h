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

    // The same over the next frames, a slice in each, so that none of them is late. "texture_uploaded" follows, unless
    // it is disposed of or the GPU context is lost meanwhile.
    void loadInSlices(Bytes container);

private:
    struct SlicedUpload;

    void uploadContainer(const Bytes& container);
    void uploadSlice(SlicedUpload& upload);

    Ref<Object> slicedUpload_;  // under way
};

}  // namespace fern::lumencore
