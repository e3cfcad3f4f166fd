#include "platform/sound/Sound.h"

#include <AL/al.h>
#include <AL/alc.h>
#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <limits>
#include <SDL.h>

#include "platform/base/Property.h"
#include "platform/run/BackgroundWork.h"
#include "platform/run/Clock.h"
#include "platform/run/Worker.h"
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
    // A source that ends in the middle of a wave clicks, so it falls silent first.
    void end(ALuint source) {
        alSourcef(source, AL_GAIN, 0);
        ending_.push_back(source);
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
    std::vector<ALuint> ending_;         // until the next frame
};

// A sound's samples, on the device. Any thread may make one.
class Buffer {
public:
    explicit Buffer(const SoundFile& file) {
        const std::vector<std::int16_t> samples = file.decode();
        if (samples.empty()) return;
        alGenBuffers(1, &name_);
        alBufferData(name_, file.channels() == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16, samples.data(),
                     ALsizei(samples.size() * sizeof samples[0]), file.rate());
    }
    Buffer(const Buffer&) = delete;
    ~Buffer() {
        if (name_) alDeleteBuffers(1, &name_);
    }

    ALuint name() const { return name_; }

private:
    ALuint name_ = 0;
};

class DecodedSound final : public Sound {
public:
    explicit DecodedSound(const SoundFile& file) : length_(file.milliseconds()) {}

    // Effects are wanted at once. Music is read beside the game, and its channels wait for it.
    void read(SoundFile file) {
        constexpr double longestEffect = 5000;
        if (!Mixer::instance().hasDevice()) return;
        auto decode = [file = std::move(file)] { return std::make_shared<Buffer>(file); };
        if (length_ <= longestEffect) return take(decode());
        isBeingRead_ = true;
        Worker::run<std::shared_ptr<Buffer>>(std::move(decode), bind(this, &DecodedSound::take));
    }

    double length() const override { return length_; }
    Ref<SoundChannel> play(double startMilliseconds, int repeats, double volume) override;
    bool isBeingRead() const { return isBeingRead_; }
    ALuint buffer() const { return buffer_ ? buffer_->name() : 0; }  // 0 when there is nothing to hear

private:
    void take(const std::shared_ptr<Buffer>& buffer) {
        buffer_ = buffer;
        isBeingRead_ = false;
    }

    double length_;
    bool isBeingRead_ = false;
    std::shared_ptr<Buffer> buffer_;
};

// The clock tells where a channel stands, so that it keeps the game's time with and without a device.
class Channel final : public SoundChannel {
public:
    Channel(Ref<DecodedSound> sound, double start, int repeats, double volume)
        : sound_(std::move(sound)), start_(start), volume_(volume) {
        passes_ = repeats == Sound::endless ? std::numeric_limits<double>::infinity() : std::max(repeats, 0) + 1.0;
        beginOnceRead();
    }
    ~Channel() override { silence(); }

    // Its time counts from here, so that nothing lacks its first stroke.
    void beginOnceRead() {
        if (began_ || sound_->isBeingRead()) return;
        began_ = Clock::preciseNow() - start_;
        if (!sound_->buffer()) return;
        alGenSources(1, &source_);
        alSourcei(source_, AL_BUFFER, ALint(sound_->buffer()));
        alSourcei(source_, AL_LOOPING, passes_ > 1);
        alSourcef(source_, AL_SEC_OFFSET, float(start_ / 1000));
        alSourcef(source_, AL_GAIN, float(volume_));
        alSourcePlay(source_);
    }

    bool hasEnded() const { return played() >= passes_ * sound_->length(); }

    double position() const override {
        if (isStopped_) return stoppedAt_;
        return hasEnded() ? sound_->length() : std::fmod(played(), sound_->length());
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
    double played() const { return began_ ? Clock::preciseNow() - *began_ : start_; }
    void silence() {
        if (const ALuint source = std::exchange(source_, 0)) Mixer::instance().end(source);
    }

    Ref<DecodedSound> sound_;
    double start_;
    std::optional<double> began_;  // when its beginning was, or would have been
    double passes_;
    double volume_;
    double stoppedAt_ = 0;
    bool isStopped_ = false;
    ALuint source_ = 0;
};

// Listeners may start and stop other channels.
void Mixer::deliverResults() {
    alDeleteSources(ALsizei(ending_.size()), ending_.data());
    ending_.clear();
    for (std::size_t i = playing_.size(); i-- > 0;) {
        if (i >= playing_.size()) continue;
        const Ref<Channel> channel = playing_[i];
        channel->beginOnceRead();
        if (!channel->hasEnded()) continue;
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

const Property* SoundChannel::property(std::string_view name) const {
    static constexpr Property table[] = {fern::property<&SoundChannel::volume, &SoundChannel::setVolume>("volume")};
    return findProperty(table, name, Object::property(name));
}

Ref<Sound> Sound::decode(std::span<const std::uint8_t> bytes) {
    SoundFile file({bytes.begin(), bytes.end()});
    const Ref<DecodedSound> sound = make<DecodedSound>(file);
    sound->read(std::move(file));
    return sound;
}
void Sound::openDevice() { Mixer::instance(); }
void Sound::mixWithOthers() { SDL_SetHint(SDL_HINT_AUDIO_CATEGORY, "ambient"); }

}  // namespace fern::platform
