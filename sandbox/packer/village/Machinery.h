#pragma once

#include <functional>
#include <string>

#include "sandbox/packer/clips/Clip.h"
#include "sandbox/packer/village/House.h"

// What moves on a building. Everything is back where it started after one loop.
namespace fern::packer {

constexpr int loopFrames = 90;

struct Mover {
    Drawing picture;
    // Its places in the frame at this share (0 to 1) of the loop, around the point where it stands.
    std::function<std::vector<Matrix>(double share)> places;
};

// A star with a glow around it.
Drawing drawStar(double radius, const Colour& colour);

Mover makeFlag(const Colour& colour);
// Stars that light up here and there around a place.
Mover makeSparkle(const Colour& colour, double size);
// "sails", "saw" or "water_wheel", turning on a face that looks to this side; `radius` in tiles.
Mover makeWheel(const std::string& kind, Side side, double radius);

}  // namespace fern::packer
