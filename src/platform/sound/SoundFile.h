#pragma once

#include <cstdint>
#include <vector>

namespace fern::platform {

// A recording in any format that the sound library reads, mono or stereo, of ten minutes at most.
class SoundFile {
public:
    // Reads only how it begins. Throws an Error for anything else.
    explicit SoundFile(std::vector<std::uint8_t> bytes);

    int channels() const { return channels_; }
    int rate() const { return rate_; }  // samples a second in each channel
    double milliseconds() const { return milliseconds_; }

    // All samples, channels interleaved. Throws when there are none, or too many.
    std::vector<std::int16_t> decode() const;

private:
    std::vector<std::uint8_t> bytes_;
    int channels_;
    int rate_;
    double milliseconds_;
};

}  // namespace fern::platform
