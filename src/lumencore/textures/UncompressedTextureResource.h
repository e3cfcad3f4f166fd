#pragma once

#include "lumencore/textures/TextureResource.h"
#include "platform/stage/Bitmap.h"

namespace fern::lumencore {

// Texels from a picture.
class UncompressedTextureResource : public TextureResource {
public:
    explicit UncompressedTextureResource(Device& device, std::string name = {})
        : TextureResource(device, std::move(name)) {}

    void loadFromBitmapData(const Ref<platform::Bitmap>& bitmap);         // which is freed afterwards
    void loadFromForeignBitmapData(const Ref<platform::Bitmap>& bitmap);  // which stays as it is

private:
    void uploadBitmap(const Ref<platform::Bitmap>& bitmap);
};

}  // namespace fern::lumencore
