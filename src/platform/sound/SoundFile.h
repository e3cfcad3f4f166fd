#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <vector>

namespace fern::platform {

class OpenSound;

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
    friend class SoundReader;

    std::vector<std::uint8_t> bytes_;
    int channels_;
    int rate_;
    double milliseconds_;
};

// Reads a file bit by bit. The file outlives it.
class SoundReader {
public:
    explicit SoundReader(const SoundFile& file);
    ~SoundReader();

    void moveTo(double milliseconds);
    // Fills these samples, channels interleaved, and answers how many it had; none at the end.
    std::size_t read(std::span<std::int16_t> samples);

private:
    std::unique_ptr<OpenSound> sound_;
    const SoundFile& file_;
};

}  // namespace fern::platform
