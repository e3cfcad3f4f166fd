#pragma once

#include <AL/al.h>
#include <array>
#include <memory>
#include <vector>

#include "platform/sound/SoundFile.h"

namespace fern::platform {

// What plays one sound on the device.
struct SoundSource {
    SoundSource() { alGenSources(1, &name); }
    ~SoundSource() { alDeleteSources(1, &name); }
    SoundSource(const SoundSource&) = delete;

    ALuint name = 0;
};

ALenum formatOf(const SoundFile& file);

// Feeds a source with a long sound while it plays, on a thread of its own: neither does a busy game silence music, nor
// does reading it hold a frame up.
class SoundStream {
public:
    // Plays for as long as the caller holds it. `began` is when the first sample was due by the clock.
    static std::shared_ptr<SoundStream> play(std::shared_ptr<SoundSource> source, std::shared_ptr<const SoundFile> file,
                                             double began, double passes);

    // Waits until all that play are fed, and those that nobody holds have left the device.
    static void settle();

    SoundStream(std::shared_ptr<SoundSource> source, std::shared_ptr<const SoundFile> file, double began,
                double passes);
    ~SoundStream();

private:
    class Feeder;

    void feed();
    void moveToPresent();
    void takeBackPlayed();
    void queue(std::size_t count);
    std::size_t read();

    const std::shared_ptr<SoundSource> source_;
    const std::shared_ptr<const SoundFile> file_;
    const double began_;
    const double passes_;
    double passesLeft_ = 0;
    bool hasBegun_ = false;
    SoundReader reader_;
    std::vector<std::int16_t> samples_;
    std::array<ALuint, 4> parts_{};  // of half a second
    std::vector<ALuint> free_;       // those that wait for samples
};

}  // namespace fern::platform
