#pragma once

#include <vector>

#include "sandbox/packer/clips/Clip.h"

// What hides the land that is not free yet, and the ends of the world.
namespace fern::packer {

enum class CloudShape { heap, tower, bank, loaf, tuft };

void drawCloud(Drawing& drawing, Point at, double size, CloudShape shape, bool mirrored = false);
// A bank of mist, pressed flat: clear above and gone below.
void drawWisp(Drawing& drawing, Point at, double size, double alpha);

std::vector<Clip> makeClouds();
// Lies at the feet of what grows under thin fog: "1" is a veil, "2" one with wisps.
Clip makeFogMask();

}  // namespace fern::packer
