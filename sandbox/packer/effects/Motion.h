#pragma once

#include <cmath>
#include <functional>
#include <numbers>

#include "sandbox/packer/clips/Clip.h"

namespace fern::packer {

// An animation from a function that fills each frame; `share` runs from 0 up to, but not including, 1.
inline Animation animated(int frames, const std::function<void(double share, Frame& sprites)>& fill) {
    Animation animation;
    for (int i = 0; i < frames; ++i) fill(double(i) / frames, animation.frames.emplace_back());
    return animation;
}

// Up and down once, from 0 to 1 and back.
inline double wave(double share) { return 0.5 - 0.5 * std::cos(share * 2 * std::numbers::pi); }

}  // namespace fern::packer
