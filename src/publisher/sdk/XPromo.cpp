/*
 * Translates between the SDK's names for files and paths on the device, and adds the common steps
 * for starting the SDK and asking for its landing page.
 */
#include "publisher/sdk/XPromo.h"

#include "platform/io/Files.h"

namespace fern {

namespace fs = std::filesystem;
using platform::Files;

namespace {

constexpr std::string_view storagePrefix = "data/";
constexpr std::string_view nativePrefix = "native/";
constexpr std::string_view addressPrefix = "file:///";

fs::path rootOf(const platform::Directory& folder) { return fs::absolute(folder.absolute("file")).parent_path(); }

// Empty for a file that lies elsewhere.
std::string pathWithin(const platform::Directory& folder, const fs::path& file) {
    // Both sides are absolute and the file is normalized, so "a/../b" is compared as "b". A file
    // outside the folder gives a path that begins with "..".
    const fs::path relative = fs::absolute(file).lexically_normal().lexically_relative(rootOf(folder));
    return relative.empty() || *relative.begin() == ".." ? "" : relative.generic_string();
}

}  // namespace

bool XPromo::initializeForGame(const std::string& clientId) {
    return initialize(clientId, {"KD_APP_PATH=" + rootOf(Files::package()).string(),
                                 "KD_DATA_PATH=" + rootOf(Files::storage()).string()});
}

Ref<IMoreGamesUI> XPromo::createLandingPageUI(IGraphicsDevice& device) {
    return shouldCreateLandingPageUI() ? createLandingPageUIEx(device) : nullptr;
}

fs::path XPromo::fileFromPath(std::string_view path) {
    for (const std::string_view prefix : {addressPrefix, nativePrefix})
        if (path.starts_with(prefix)) return fs::path("/") / path.substr(prefix.size());
    if (path.starts_with(storagePrefix)) return Files::storage().absolute(path.substr(storagePrefix.size()));
    return Files::package().absolute(path);
}

std::string XPromo::pathFromFile(const fs::path& file) {
    // The package is tried first and its files get no prefix, which is how `fileFromPath` reads a
    // name without one.
    if (std::string path = pathWithin(Files::package(), file); !path.empty()) return path;
    if (const std::string path = pathWithin(Files::storage(), file); !path.empty())
        return std::string(storagePrefix) + path;
    return std::string(nativePrefix) + fs::absolute(file).generic_string();
}

}  // namespace fern
