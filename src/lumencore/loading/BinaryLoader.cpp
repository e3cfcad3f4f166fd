/*
 * Reads a file's bytes, at once or through the background results of `NativeLoaders`, and decodes
 * an AMF3 value from them on request.
 */
#include "lumencore/loading/BinaryLoader.h"

#include "lumencore/loading/NativeLoaders.h"
#include "platform/io/Formats.h"

namespace fern::lumencore {

namespace {

constexpr std::size_t largestInflated = 256 << 20;

}  // namespace

Value BinaryLoader::getAMF3(bool compressed) {
    // A second compressed call skips this, as `bytes_` already holds the inflated data; `set`
    // clears the flag for new bytes.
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

}  // namespace fern::lumencore
