#pragma once

#include <cstdint>
#include <span>
#include <vector>

namespace fern::platform {

// The samples of a sound, 16 bits each, channels interleaved.
struct SoundFile {
    int channels;  // 1 or 2
    int rate;      // frames a second
    std::vector<std::int16_t> samples;

    // Any format that the sound library reads. Throws an Error for anything else, and for more than ten minutes.
    static SoundFile decode(std::span<const std::uint8_t> bytes);

    double milliseconds() const { return 1000.0 * double(samples.size()) / channels / rate; }
};

}  // namespace fern::platform
