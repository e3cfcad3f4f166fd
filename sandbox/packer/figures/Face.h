#pragma once

#include <string>

#include "platform/base/Value.h"
#include "sandbox/packer/paint/Drawing.h"

namespace fern::packer {

// What of a face is shown; at whole pixels, so that it fills its texture.
constexpr Rectangle headAndShoulders{-36, -108, 72, 72};

// `face` says what it "wears" of the figures' wardrobe, in which "colours", and the colour "behind" it.
Drawing drawFace(const Value& face, const std::string& wardrobe);

}  // namespace fern::packer
