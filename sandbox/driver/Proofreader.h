#pragma once

#include <string>
#include <vector>

namespace fern::sandbox {

// What is wrong with the texts and buttons of the current window, or of the HUD when there is none: a text that has
// shrunk too far, is broken within a word, lacks a letter or runs into another, and a button too low for a finger.
std::vector<std::string> proofread();

}  // namespace fern::sandbox
