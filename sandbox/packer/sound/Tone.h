#pragma once

#include "platform/base/Value.h"
#include "sandbox/packer/sound/Samples.h"

namespace fern::packer {

struct Note {
    double frequency, at, seconds;
    double volume, strength;  // what is played softly is darker, too
    double pan;               // from -1, left, to 1
    std::uint32_t seed;
};

// Chance that is the same in every build, from -1 to 1.
class Noise {
public:
    explicit Noise(std::uint32_t seed) : state_((seed + 20260) * 2654435761u) {
        state_ = (state_ ^ state_ >> 15) * 2246822519u;  // neighbouring seeds shall not sound alike
        state_ ^= state_ >> 13;
    }

    double next() {
        state_ = state_ * 1664525u + 1013904223u;
        return double(state_) / 2147483648.0 - 1;
    }

private:
    std::uint32_t state_;
};

// Both add to the mix, which grows as far as they sound.
void playNote(const Value& instrument, const Note& note, Samples& mix);
void playSweep(const Value& voice, std::uint32_t seed, Samples& mix);

}  // namespace fern::packer
