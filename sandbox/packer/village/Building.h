#pragma once

#include <string>
#include <vector>

#include "platform/base/Value.h"
#include "sandbox/packer/clips/Clip.h"
#include "sandbox/packer/paint/SvgSource.h"

namespace fern::packer {

// Small drawings that buildings use: things that stand around, and icons for their signs.
struct Props {
    SvgSource things;
    SvgSource goods;
    SvgSource signs;
};

// A building or a decoration from its description: its footprint in tiles ("size") and its parts from the back to the
// front. Coordinates are tiles from the footprint's far corner. Parts marked with "in" show in those animations only.
Clip makeBuilding(const std::string& name, const std::vector<std::string>& animations, const Value& description,
                  const Props& props);

}  // namespace fern::packer
