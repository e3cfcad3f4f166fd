#include "platform/sound/Sound.h"

#include <AL/al.h>
#include <AL/alc.h>
#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <limits>
#include <SDL.h>

#include "platform/run/BackgroundWork.h"
#include "platform/run/Clock.h"
#include "platform/sound/SoundFile.h"

namespace fern::platform {

namespace {

class Channel;

// The sound device and what plays on it.
class Mixer final : public BackgroundWork {
public:
    static constexpr std::size_t mostChannels = 32;

    static Mixer& instance() {
        static auto* mixer = new Mixer;
        return *mixer;
    }

    bool hasDevice() const { return context_; }
    bool isFull() const { return playing_.size() >= mostChannels; }
    void add(const Ref<Channel>& channel) { playing_.push_back(channel); }
    void remove(const Channel* channel) {
        const auto place = std::ranges::find(playing_, channel, &Ref<Channel>::get);
        if (place == playing_.end()) return;
        const Ref<Channel> dying = *place;
        playing_.erase(place);
    }
    void deliverResults() override;

private:
    Mixer() {
        if (ALCdevice* device = alcOpenDevice(nullptr)) context_ = alcCreateContext(device, nullptr);
        if (!context_) return;
        alcMakeContextCurrent(context_);
        std::atexit([] { instance().close(); });
    }
    void close() {
        ALCdevice* device = alcGetContextsDevice(context_);
        alcMakeContextCurrent(nullptr);
        alcDestroyContext(context_);
        alcCloseDevice(device);
        context_ = nullptr;
    }

    ALCcontext* context_ = nullptr;
    std::vector<Ref<Channel>> playing_;  // each lives at least until its end
};

class DecodedSound final : public Sound {
public:
    explicit DecodedSound(const SoundFile& file) : length_(file.milliseconds()) {
        if (!Mixer::instance().hasDevice()) return;
        alGenBuffers(1, &buffer_);
        alBufferData(buffer_, file.channels == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16, file.samples.data(),
                     ALsizei(file.samples.size() * sizeof file.samples[0]), file.rate);
    }
    ~DecodedSound() override {
        if (buffer_) alDeleteBuffers(1, &buffer_);
    }

    double length() const override { return length_; }
    Ref<SoundChannel> play(double startMilliseconds, int repeats, double volume) override;
    ALuint buffer() const { return buffer_; }

private:
    double length_;
    ALuint buffer_ = 0;
};

// The clock tells where a channel stands, so that it keeps the game's time with and without a device.
class Channel final : public SoundChannel {
public:
    Channel(Ref<DecodedSound> sound, double start, int repeats, double volume)
        : sound_(std::move(sound)), began_(Clock::preciseNow() - start), volume_(volume) {
        passes_ = repeats == Sound::endless ? std::numeric_limits<double>::infinity() : std::max(repeats, 0) + 1.0;
        if (!sound_->buffer()) return;
        alGenSources(1, &source_);
        alSourcei(source_, AL_BUFFER, ALint(sound_->buffer()));
        alSourcei(source_, AL_LOOPING, passes_ > 1);
        alSourcef(source_, AL_SEC_OFFSET, float(start / 1000));
        alSourcef(source_, AL_GAIN, float(volume_));
        alSourcePlay(source_);
    }
    ~Channel() override { silence(); }

    bool hasEnded() const { return Clock::preciseNow() - began_ >= passes_ * sound_->length(); }

    double position() const override {
        if (isStopped_) return stoppedAt_;
        return hasEnded() ? sound_->length() : std::fmod(Clock::preciseNow() - began_, sound_->length());
    }
    double volume() const override { return volume_; }
    void setVolume(double volume) override {
        volume_ = std::clamp(volume, 0.0, 1.0);
        if (source_) alSourcef(source_, AL_GAIN, float(volume_));
    }
    void stop() override {
        if (isStopped_) return;
        stoppedAt_ = position();
        isStopped_ = true;
        silence();
        Mixer::instance().remove(this);
    }

private:
    void silence() {
        if (source_) alDeleteSources(1, &source_);
        source_ = 0;
    }

    Ref<DecodedSound> sound_;
    double began_;
    double passes_;
    double volume_;
    double stoppedAt_ = 0;
    bool isStopped_ = false;
    ALuint source_ = 0;
};

void Mixer::deliverResults() {
    for (const Ref<Channel>& channel : std::vector(playing_)) {
        if (!channel->hasEnded() || std::ranges::find(playing_, channel) == playing_.end()) continue;
        channel->stop();
        channel->ended.dispatch();
    }
}

Ref<SoundChannel> DecodedSound::play(double startMilliseconds, int repeats, double volume) {
    if (Mixer::instance().isFull()) return {};
    const double start = std::clamp(startMilliseconds, 0.0, length_);
    const Ref<Channel> channel = make<Channel>(Ref(this), start, repeats, std::clamp(volume, 0.0, 1.0));
    Mixer::instance().add(channel);
    return channel;
}

}  // namespace

Ref<Sound> Sound::decode(std::span<const std::uint8_t> bytes) { return make<DecodedSound>(SoundFile::decode(bytes)); }
bool Sound::hasDevice() { return Mixer::instance().hasDevice(); }
void Sound::mixWithOthers() { SDL_SetHint(SDL_HINT_AUDIO_CATEGORY, "ambient"); }

}  // namespace fern::platform
