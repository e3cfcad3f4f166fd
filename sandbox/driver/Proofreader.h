#pragma once

#include <string>
#include <vector>

namespace fern::sandbox {

// What is wrong with the current window, or with the HUD when there is none: texts that are too small, badly broken,
// hard to read or in each other's way, and buttons that are too low for a finger or lie on one another or on a rim.
std::vector<std::string> proofread();

}  // namespace fern::sandbox
