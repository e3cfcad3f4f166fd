#pragma once

#include <string>
#include <unordered_map>

#include "platform/base/Signal.h"
#include "platform/base/Value.h"
#include "platform/stage/Bitmap.h"

namespace fern::platform {
struct FileResult;
}

namespace fern::lumencore {

// What became of a background read. The level is the path that was asked for.
struct LoaderStatus {
    static constexpr const char* loadedFile = "LOADED_FILE";
    static constexpr const char* expansionDownload = "EXPANSION_DOWNLOAD";  // its level is "COMPLETED", or what failed
    // Every other code is a failed read.

    std::string code;
    std::string level;
};

// Reads files of the application's package, at once or in the background. Background results wait here until they are
// taken, once.
class NativeLoaders : public Object {
public:
    Signal<const LoaderStatus&> status;

    Bytes loadFileBytesSync(const std::string& path) const;  // throws when the file cannot be read
    std::string loadTextSync(const std::string& path) const;

    void loadFileBytes(const std::string& path);
    void loadText(const std::string& path);
    void loadBitmapData(const std::string& path);

    Bytes getBinaryData(const std::string& path);
    std::string getTextData(const std::string& path);
    Ref<platform::Bitmap> getBitmapData(const std::string& path);

    // The application comes whole: there is no expansion file to fetch.
    bool expansionDownload(const std::string&) { return false; }

private:
    void onRead(platform::FileResult& result);
    void onReadPicture(platform::FileResult& result);
    void onDecoded(const Ref<platform::Bitmap>& bitmap, const std::string& reason, const std::string& path);

    std::unordered_map<std::string, Bytes> files_;
    std::unordered_map<std::string, Ref<platform::Bitmap>> bitmaps_;
};

}  // namespace fern::lumencore
