#pragma once

#include <filesystem>
#include <fstream>
#include <string_view>

namespace fern {

// Makes the folders on the way to it too.
inline void writeFile(const std::filesystem::path& path, std::string_view text) {
    std::filesystem::create_directories(path.parent_path());
    std::ofstream(path, std::ios::binary) << text;
}

}  // namespace fern
