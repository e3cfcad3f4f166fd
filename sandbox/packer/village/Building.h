#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "platform/base/Value.h"
#include "sandbox/packer/clips/Clip.h"
#include "sandbox/packer/paint/SvgSource.h"

namespace fern::packer {

// What buildings use: things that stand around, icons for their signs, and animals that live there.
struct Props {
    SvgSource things;
    SvgSource goods;
    SvgSource signs;
    std::function<Clip(const std::string& name)> figure;
};

// Reads them from the folder of the art.
std::unique_ptr<Props> readProps(const std::filesystem::path& art);

// A building or a decoration from its description: its footprint in tiles ("size") and its parts from the back to the
// front. Coordinates are tiles from the footprint's far corner. Parts marked with "in" show in those animations only.
Clip makeBuilding(const std::string& name, const std::vector<std::string>& animations, const Value& description,
                  const Props& props);

}  // namespace fern::packer
