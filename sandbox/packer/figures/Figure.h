#pragma once

#include <string>

#include "platform/base/Value.h"
#include "sandbox/packer/clips/Clip.h"

namespace fern::packer {

// Puts a figure together: `figure` says what it wears and in which colours, `motion` how its parts hang together and
// move, and `svg` holds the drawings of the parts.
Clip makeFigure(const std::string& name, const Value& figure, const Value& motion, const std::string& svg);

}  // namespace fern::packer
