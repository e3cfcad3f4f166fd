#pragma once

#include <string>
#include <string_view>

#include "sandbox/packer/village/Building.h"
#include "sandbox/packer/village/House.h"

// The parts of a building's description that stand still.
namespace fern::packer {

using StillPart = void (*)(Drawing& drawing, const Value& part, const Props& props);
StillPart stillPart(std::string_view kind);  // nothing for a kind that moves, or that nobody knows
void drawPartShadow(Drawing& drawing, const Value& part);

// Members of a part.
std::string textOf(const Value& part, const char* member, const char* otherwise);
Point3 pointOf(const Value& list);
Side sideOf(const Value& part);

}  // namespace fern::packer
