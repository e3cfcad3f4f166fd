#include "lumencore/textures/TextureResource.h"

#include "lumencore/Device.h"
#include "lumencore/textures/TextureManager.h"
#include "platform/run/Clock.h"

namespace fern::lumencore {

using platform::Clock;
using platform::GpuTexture;
using platform::TextureFormat;

void TextureResource::dispose() {
    nextUpload_ = nullptr;
    if (!ownsTexture_) return;

    // While the device is inactive ownsTexture_ stays true, which is how replaceTexture sees that
    // its upload has to wait.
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

void TextureResource::upload(int width, int height, TextureFormat format,
                             const std::function<void(GpuTexture&)>& fill) {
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

}  // namespace fern::lumencore
