#include "lumencore/textures/TextureResource.h"

#include "lumencore/Device.h"
#include "lumencore/textures/TextureManager.h"
#include "platform/gpu/AtfFile.h"
#include "platform/run/Application.h"
#include "platform/run/Clock.h"

namespace fern::lumencore {

using platform::AtfFile;
using platform::Bitmap;
using platform::Clock;
using platform::GpuTexture;
using platform::TextureFormat;

void TextureResource::dispose() {
    nextUpload_ = nullptr;
    if (!ownsTexture_) return;

    if (device_.isActive())
        freeTexture();
    else
        device_.addSingleTimeListener(Device::ACTIVATE, bind(this, &TextureResource::freeTexture));
}

void TextureResource::freeTexture() {
    if (!ownsTexture_) return;

    const Ref<GpuTexture> old = texture_;
    const Callback<> nextUpload = std::exchange(nextUpload_, nullptr);
    initAsUnloaded();
    old->dispose();
    dispatch(TEXTURE_DISPOSED);
    nextUpload();
}

void TextureResource::initAsUnloaded() {
    const TextureResource& standIn = device_.textureMgr->unloadedTexture();
    texture_ = standIn.texture_;
    width_ = standIn.width_;
    height_ = standIn.height_;
    format_ = TextureFormat::plain;
    ownsTexture_ = loaded_ = false;
    nextUpload_ = nullptr;
}

void TextureResource::replaceTexture(const Callback<>& upload) {
    if (isLoading) throw Error("Trying to upload source to texture being loaded.");

    dispose();
    if (ownsTexture_)
        nextUpload_ = upload;
    else
        upload();
}

template<class Fill>
void TextureResource::upload(int width, int height, TextureFormat format, const Fill& fill) {
    if (!device_.isContextValid()) return;

    const std::int64_t begin = Clock::now();
    const Ref<GpuTexture> texture = device_.gpu->createTexture(width, height, format);
    fill(*texture);
    uploadTime_ = int(Clock::now() - begin);
    adopt(texture, format);
}

void TextureResource::adopt(const Ref<GpuTexture>& texture, TextureFormat format) {
    texture_ = texture;
    width_ = texture->width();
    height_ = texture->height();
    format_ = format;
    ownsTexture_ = loaded_ = true;
    dispatch(TEXTURE_UPLOADED);
}

void UncompressedTextureResource::loadFromBitmapData(const Ref<Bitmap>& bitmap) {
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
    platform::Application::deliver(bind(texture, [texture = texture.get(), container = std::move(container), ready] {
        texture->uploadLevels(AtfFile::read(container, std::max(texture->width(), texture->height())).levels);
        ready();
    }));
    return texture;
}

void CompressedTextureResource::loadFromTexture(const Ref<GpuTexture>& texture, const Bytes& container) {
    const TextureFormat format = AtfFile::read(container, device_.gpu->largestTexture()).format;
    replaceTexture(bind(this, [this, texture, format] { adopt(texture, format); }));
}

}  // namespace fern::lumencore
