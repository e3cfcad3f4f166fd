#pragma once

#include <vector>

#include "sandbox/packer/clips/Clip.h"

namespace fern::packer {

// Far sights: the lighthouse on its cape, and both ends of the old aqueduct.
std::vector<Clip> makeLandmarks();

}  // namespace fern::packer
