#pragma once

#include <vector>

#include "sandbox/packer/clips/Clip.h"

namespace fern::packer {

// What stands between the plants of land that is not free yet: the mist at their feet, the posts and flags around
// them. On the plants' texture it costs no draw call.
std::vector<Clip> makeMistAndPosts();

}  // namespace fern::packer
