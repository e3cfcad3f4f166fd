/*
 * Loads text, bytes and pictures through one sequence in `FileLoader`. An asynchronous load only
 * asks `NativeLoaders` to read; later `onLoaderComplete` takes the result and finishes. A direct
 * load calls `readNow`, which reports whether the data is whole: text and bytes are, while a
 * picture still has to be decoded and finishes in `onDecoded`.
 */
#include "lumencore/loading/FileLoaders.h"

#include "lumencore/Device.h"
#include "lumencore/loading/NativeLoaders.h"
#include "platform/io/Formats.h"
#include "platform/io/ImageDecoder.h"

namespace fern::lumencore {

namespace {

constexpr std::size_t largestInflated = 256 << 20;

}  // namespace

void FileLoader::load() {
    start();
    if (async_) return readLater(*device_.nativeLoaders);

    bool whole = false;
    try {
        whole = readNow(*device_.nativeLoaders);
    } catch (const std::exception& error) {
        // A read that throws ends as an error event; the caller of `load` sees no exception from
        // it.
        return onLoaderError(error.what());
    }
    if (whole) finish();
}

void FileLoader::onLoaderComplete() {
    takeResult(*device_.nativeLoaders);
    finish();
}

Value TextLoader::getJSON() const { return readJson(text_); }

bool TextLoader::readNow(NativeLoaders& files) {
    text_ = files.loadTextSync(url());
    return true;
}

void TextLoader::readLater(NativeLoaders& files) { files.loadText(url()); }

void TextLoader::takeResult(NativeLoaders& files) { text_ = files.getTextData(url()); }

Value BinaryLoader::getAMF3(bool compressed) {
    // The flag keeps bytes already inflated in place from being inflated again when the value is
    // asked for twice.
    if (compressed && !inflated_) {
        bytes_ = inflateRaw(bytes_, largestInflated);
        inflated_ = true;
    }
    return readAmf3(bytes_);
}

bool BinaryLoader::readNow(NativeLoaders& files) {
    set(files.loadFileBytesSync(url()));
    return true;
}

void BinaryLoader::readLater(NativeLoaders& files) { files.loadFileBytes(url()); }

void BinaryLoader::takeResult(NativeLoaders& files) { set(files.getBinaryData(url())); }

void BinaryLoader::set(Bytes bytes) {
    bytes_ = std::move(bytes);
    inflated_ = false;
}

bool BitmapLoader::readNow(NativeLoaders& files) {
    platform::decodeImageLater(files.loadFileBytesSync(url()), bind(this, &BitmapLoader::onDecoded, ++decoding_));
    return false;
}

void BitmapLoader::readLater(NativeLoaders& files) { files.loadBitmapData(url()); }

void BitmapLoader::takeResult(NativeLoaders& files) { bitmap_ = files.getBitmapData(url()); }

void BitmapLoader::onDecoded(const Ref<platform::Bitmap>& bitmap, const std::string& reason, int decoding) {
    // After `drop` raises the count from 1 to 2, a result bound to 1 is out of date and ignored.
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
