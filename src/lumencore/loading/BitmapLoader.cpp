/*
 * Gets a picture either by reading the file at once and decoding it later, or ready decoded from
 * `NativeLoaders`.
 */
#include "lumencore/loading/BitmapLoader.h"

#include "lumencore/loading/NativeLoaders.h"
#include "platform/io/ImageDecoder.h"

namespace fern::lumencore {

bool BitmapLoader::readNow(NativeLoaders& files) {
    platform::decodeImageLater(files.loadFileBytesSync(url()), bind(this, &BitmapLoader::onDecoded, ++decoding_));
    // Not finished yet: `onDecoded` ends the load.
    return false;
}

void BitmapLoader::readLater(NativeLoaders& files) { files.loadBitmapData(url()); }

void BitmapLoader::takeResult(NativeLoaders& files) { bitmap_ = files.getBitmapData(url()); }

void BitmapLoader::onDecoded(const Ref<platform::Bitmap>& bitmap, const std::string& reason, int decoding) {
    // Two reads bind 1 and 2, so the result of 1 is ignored; `drop` also moves the number on.
    if (decoding != decoding_) return;
    if (!bitmap) return onLoaderError(reason);

    bitmap_ = bitmap;
    finish();
}

void BitmapLoader::drop() {
    ++decoding_;
    if (bitmap_) bitmap_->dispose();
    bitmap_ = nullptr;
}

}  // namespace fern::lumencore
