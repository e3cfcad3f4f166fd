#pragma once

#include <filesystem>

namespace fern::sandbox {

// Plays a script without a display, on driven time. A line that fails ends it: file, line and reason go to standard
// error, and the answer is false.
bool playScript(const std::filesystem::path& script);

}  // namespace fern::sandbox
