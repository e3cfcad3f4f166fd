/*
 * Reads a file into a string, and replaces one by writing a neighbour and renaming it.
 */
#include "sandbox/server/WholeFile.h"

#include <fstream>
#include <sstream>

#include "platform/base/Errors.h"

namespace fern::sandbox {

std::optional<std::string> readWholeFile(const std::filesystem::path& path) {
    std::ifstream file(path, std::ios::binary);
    // No result means that the file could not be opened; an empty file gives an empty string.
    if (!file) return {};
    std::ostringstream text;
    text << file.rdbuf();
    return text.str();
}

void replaceWholeFile(const std::filesystem::path& path, std::string_view text) {
    std::filesystem::create_directories(path.parent_path());
    std::filesystem::path fresh = path;
    // In the same folder, as a rename cannot cross file systems.
    fresh += ".new";
    std::ofstream file(fresh, std::ios::binary);
    if (!file.write(text.data(), std::streamsize(text.size())).flush()) throw Error("Cannot write " + fresh.string());
    file.close();
    std::filesystem::rename(fresh, path);
}

}  // namespace fern::sandbox
