#pragma once

#include <filesystem>
#include <string>

#include "platform/base/Value.h"
#include "sandbox/packer/clips/Clip.h"

namespace fern::packer {

// Puts a figure together: `figure` says what it wears and in which colours, `motion` how its parts hang together and
// move, and `svg` holds the drawings of the parts.
Clip makeFigure(const std::string& name, const Value& figure, const Value& motion, const std::string& svg);

// The same from the files of a folder: "NAME.json" names the drawing and the motion.
Clip readFigure(const std::filesystem::path& folder, const std::string& name);

}  // namespace fern::packer
