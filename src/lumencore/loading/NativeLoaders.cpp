/*
 * Reads package files directly or in the background. A background read passes through `onRead`, or
 * for pictures through `onReadPicture` and then `onDecoded`; the result is stored under its path,
 * and `status` tells which path is ready or has failed. The matching getter then moves it out of
 * the map.
 */
#include "lumencore/loading/NativeLoaders.h"

#include "platform/io/Files.h"
#include "platform/io/ImageDecoder.h"

namespace fern::lumencore {

using platform::Bitmap;
using platform::FileResult;
using platform::Files;

namespace {

template<class Result>
Result take(std::unordered_map<std::string, Result>& results, const std::string& path) {
    // `extract` removes the entry, so a second call for the same path gets an empty result.
    auto node = results.extract(path);
    return node ? std::move(node.mapped()) : Result();
}

}  // namespace

Bytes NativeLoaders::loadFileBytesSync(const std::string& path) const { return Files::package().read(path); }

std::string NativeLoaders::loadTextSync(const std::string& path) const { return Files::package().readText(path); }

void NativeLoaders::loadFileBytes(const std::string& path) {
    Files::package().readLater(path, bind(this, &NativeLoaders::onRead));
}

// Text waits as plain bytes and becomes a string in `getTextData`.
void NativeLoaders::loadText(const std::string& path) { loadFileBytes(path); }

void NativeLoaders::loadBitmapData(const std::string& path) {
    Files::package().readLater(path, bind(this, &NativeLoaders::onReadPicture));
}

Bytes NativeLoaders::getBinaryData(const std::string& path) { return take(files_, path); }

std::string NativeLoaders::getTextData(const std::string& path) {
    const Bytes bytes = take(files_, path);
    return {bytes.begin(), bytes.end()};
}

Ref<Bitmap> NativeLoaders::getBitmapData(const std::string& path) { return take(bitmaps_, path); }

void NativeLoaders::onRead(FileResult& result) {
    if (!result.ok) return status.dispatch({"FILE_NOT_READ", result.path});

    // Stored before the signal, because a listener takes the result while it is being told.
    files_[result.path] = std::move(result.bytes);
    status.dispatch({LoaderStatus::loadedFile, result.path});
}

void NativeLoaders::onReadPicture(FileResult& result) {
    if (!result.ok) return status.dispatch({"FILE_NOT_READ", result.path});

    platform::decodeImageLater(std::move(result.bytes), bind(this, &NativeLoaders::onDecoded, result.path));
}

void NativeLoaders::onDecoded(const Ref<Bitmap>& bitmap, const std::string& reason, const std::string& path) {
    // The decoder's reason travels in the code, which the loader then logs.
    if (!bitmap) return status.dispatch({"PICTURE_NOT_DECODED: " + reason, path});

    bitmaps_[path] = bitmap;
    status.dispatch({LoaderStatus::loadedFile, path});
}

}  // namespace fern::lumencore
