/*
 * Runs a file load: a background one ends in `onLoaderComplete` or `onLoaderError`, a direct one
 * here.
 */
#include "lumencore/loading/FileLoader.h"

#include "lumencore/Device.h"

namespace fern::lumencore {

void FileLoader::load() {
    start();
    if (async_) return readLater(*device_.nativeLoaders);

    bool whole = false;
    try {
        whole = readNow(*device_.nativeLoaders);
    } catch (const std::exception& error) {
        return onLoaderError(error.what());
    }
    // Outside the `try`, so an exception from a listener is not taken for a failed read.
    if (whole) finish();
}

void FileLoader::onLoaderComplete() {
    takeResult(*device_.nativeLoaders);
    finish();
}

}  // namespace fern::lumencore
