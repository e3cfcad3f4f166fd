#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "sandbox/packer/clips/Clip.h"

namespace fern::packer {

// A ball of dust, of which puffs are made.
Drawing drawDust();
Clip makeSmoke();  // rises from its origin
Clip makeFire();   // burns on its origin, in a wall that looks to the right

// Gives the numbers of their pictures.
std::vector<int> addConfettiPapers(Clip& clip);

// Balloons, confetti, fireworks and lights, for windows that celebrate.
std::vector<Clip> makeFestivities(const std::filesystem::path& art);
// Scaffolding in three sizes, and the floor of a building site.
std::vector<Clip> makeSites();
// What comes and goes: the table "things.json", the fishing spot, the squirrels' boxes.
std::vector<Clip> makeThings(const std::filesystem::path& art);

}  // namespace fern::packer
