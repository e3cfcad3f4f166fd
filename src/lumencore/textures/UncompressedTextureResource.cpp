/*
 * Fills a texture with the texels of a bitmap. Both ways in go through replaceTexture, so the
 * upload may run long after the call, and the bitmap has to keep its texels until then.
 */
#include "lumencore/textures/UncompressedTextureResource.h"

namespace fern::lumencore {

using platform::Bitmap;
using platform::GpuTexture;
using platform::TextureFormat;

void UncompressedTextureResource::loadFromBitmapData(const Ref<Bitmap>& bitmap) {
    // Disposing belongs inside the callback: after replaceTexture it could come before a waiting
    // upload.
    replaceTexture(bind(this, [this, bitmap] {
        uploadBitmap(bitmap);
        bitmap->dispose();
    }));
}

void UncompressedTextureResource::loadFromForeignBitmapData(const Ref<Bitmap>& bitmap) {
    replaceTexture(bind(this, &UncompressedTextureResource::uploadBitmap, bitmap));
}

void UncompressedTextureResource::uploadBitmap(const Ref<Bitmap>& bitmap) {
    upload(bitmap->width(), bitmap->height(), TextureFormat::plain,
           [&](GpuTexture& texture) { texture.upload(*bitmap); });
}

}  // namespace fern::lumencore
