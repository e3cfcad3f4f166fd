#pragma once

#include <filesystem>
#include <optional>
#include <string>

namespace fern::sandbox {

std::optional<std::string> readWholeFile(const std::filesystem::path& path);
// Whole or not at all, but without waiting for the disk: a killed server loses nothing.
void replaceWholeFile(const std::filesystem::path& path, std::string_view text);

}  // namespace fern::sandbox
