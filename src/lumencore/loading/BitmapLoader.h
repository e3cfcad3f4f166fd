/*
 * Holds one decoded bitmap for its users until it is dropped or replaced.
 */
#pragma once

#include "lumencore/loading/FileLoader.h"
#include "platform/stage/Bitmap.h"

namespace fern::lumencore {

// Reads a picture.
class BitmapLoader : public FileLoader {
public:
    explicit BitmapLoader(Device& device, bool async, std::string name = {}, std::string url = {},
                          const Listener& onComplete = {})
        : FileLoader(device, async, std::move(name), std::move(url), onComplete) {}

    const Ref<platform::Bitmap>& getBitmapData() const { return bitmap_; }
    // Makes the loader manager put it at the front of the queue.
    bool isPicture() const override { return true; }

protected:
    bool readNow(NativeLoaders& files) override;
    void readLater(NativeLoaders& files) override;
    void takeResult(NativeLoaders& files) override;
    // Disposes the bitmap, so one taken from `getBitmapData` must not be used after `unload` or a
    // failed reload.
    void drop() override;

private:
    void onDecoded(const Ref<platform::Bitmap>& bitmap, const std::string& reason, int decoding);

    Ref<platform::Bitmap> bitmap_;
    int decoding_ = 0;  // tells the last decoding from abandoned ones
};

}  // namespace fern::lumencore
