#pragma once

#include <functional>
#include <string>

#include "lumencore/base/Notifier.h"
#include "platform/gpu/Gpu.h"

namespace fern::lumencore {

class Device;

// A texture as the scene holds it. It shows a clear stand-in until its texels are on the GPU.
//
// Events: "texture_uploaded" and "texture_disposed".
class TextureResource : public Notifier {
public:
    static constexpr EventType TEXTURE_UPLOADED = "texture_uploaded";
    static constexpr EventType TEXTURE_DISPOSED = "texture_disposed";

    const std::string& name() const { return name_; }
    const Ref<platform::GpuTexture>& texture() const { return texture_; }
    bool isLoaded() const { return loaded_; }  // batches with others are not drawn
    platform::TextureFormat format() const { return format_; }
    int width() const { return width_; }
    int height() const { return height_; }
    int uploadTime() const { return uploadTime_; }  // milliseconds

    // Its file is being read. Until that is done nothing else may fill it.
    bool isLoading = false;

    // Frees the texture and shows the stand-in. In the background that waits until the application returns.
    virtual void dispose();
    // Shows the stand-in and forgets the texture, which went with its context.
    void initAsUnloaded();

protected:
    TextureResource(Device& device, std::string name) : device_(device), name_(std::move(name)) {}

    // Runs `upload` as soon as the texture that is there now is freed.
    void replaceTexture(const Callback<>& upload);
    // Makes a texture and fills it, unless there is no context.
    void upload(int width, int height, platform::TextureFormat format,
                const std::function<void(platform::GpuTexture&)>& fill);
    void adopt(const Ref<platform::GpuTexture>& texture, platform::TextureFormat format);

    Device& device_;
    bool loaded_ = false;

private:
    void freeTexture();

    std::string name_;
    Ref<platform::GpuTexture> texture_;
    bool ownsTexture_ = false;  // false while the stand-in is shown
    Callback<> nextUpload_;
    platform::TextureFormat format_ = platform::TextureFormat::plain;
    int width_ = 0;
    int height_ = 0;
    int uploadTime_ = 0;
};

}  // namespace fern::lumencore
