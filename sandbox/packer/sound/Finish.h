#pragma once

#include "sandbox/packer/sound/Samples.h"

// What happens to a sound once all its voices are mixed.
namespace fern::packer {

// Bends what stands out, so that a stroke is dense instead of high.
void press(Samples& mix, double amount);
// Late, soft copies that put the sound into a room.
void addEcho(Samples& mix, double amount);
// The tail runs into the beginning, so that the sound repeats without a seam.
void closeLoop(Samples& mix, double seconds);
// Makes it as loud to the ear as this, in LUFS.
void setLoudness(Samples& mix, double loudness);
// What stands out is softer for a moment, so that many sounds fit beside one another.
void holdPeaks(Samples& mix);
// What nobody hears any more would only keep a channel busy.
void trimEnd(Samples& mix);
// Two passes that overlap by this long are together as loud as one.
void fadeEnds(Samples& mix, double seconds);

}  // namespace fern::packer
