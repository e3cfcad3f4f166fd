#pragma once

#include <filesystem>
#include <vector>

#include "sandbox/packer/clips/Clip.h"

// The clips of what stands in a village, from the folder of its art.
namespace fern::packer {

std::vector<Clip> makeBuildings(const std::filesystem::path& art);
std::vector<Clip> makeDecorations(const std::filesystem::path& art);
std::vector<Clip> makeJoins();  // paths, fences, rivers
std::vector<Clip> makePlants(const std::filesystem::path& art);

class Plan;

// What a picture of the whole village depends on: all the art but that of the windows.
std::vector<std::filesystem::path> villageSources(const Plan& plan);

}  // namespace fern::packer
