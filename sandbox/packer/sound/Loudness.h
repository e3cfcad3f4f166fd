#pragma once

#include "sandbox/packer/sound/Samples.h"

namespace fern::packer {

// How loud a sound is to the ear, in LUFS (ITU-R BS.1770): over its whole length, silence left out; an effect of less
// than 10 seconds where it is loudest for 0.4 seconds.
double loudnessOf(const Samples& samples);

// The share of its power above this frequency, from 0 to 1.
double shareAbove(const Samples& samples, double frequency);

}  // namespace fern::packer
