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
        stopped_.push_back(*place);
        playing_.erase(place);
    }
    void deliverResults() override;

private:
    Mixer() {
        for (auto* channels : {&playing_, &stopped_, &silent_}) channels->reserve(mostChannels);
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
    std::vector<Ref<Channel>> stopped_;  // since the last frame
    std::vector<Ref<Channel>> silent_;   // for a whole frame by now
};

ALenum formatOf(const SoundFile& file) { return file.channels() == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16; }

// Short sounds lie on the device as a whole. Of music and fanfares, each channel has only the next seconds there.
class FileSound final : public Sound {
public:
    explicit FileSound(SoundFile file) : file_(std::move(file)) {
        constexpr double longestWhole = 1000;
        if (!Mixer::instance().hasDevice() || length() > longestWhole) return;
        const std::vector<std::int16_t> samples = file_.decode();
        alGenBuffers(1, &buffer_);
        alBufferData(buffer_, formatOf(file_), samples.data(), ALsizei(samples.size() * sizeof samples[0]),
                     file_.rate());
    }
    ~FileSound() override {
        if (buffer_) alDeleteBuffers(1, &buffer_);
    }

    double length() const override { return file_.milliseconds(); }
    Ref<SoundChannel> play(double startMilliseconds, int repeats, double volume) override;
    const SoundFile& file() const { return file_; }
    ALuint buffer() const { return buffer_; }  // 0 for a long one

private:
    SoundFile file_;
    ALuint buffer_ = 0;
};

// Feeds a source with a long sound while it plays.
class Stream {
public:
    Stream(ALuint source, const SoundFile& file, double start, double passes)
        : source_(source), file_(file), reader_(file), passesLeft_(passes),
          samples_(std::size_t(file.rate() / 2 * file.channels())), free_(parts_.size()) {
        alGenBuffers(ALsizei(parts_.size()), parts_.data());
        std::ranges::copy(parts_, free_.begin());
        for (int part = 0; part < partsAtStart; ++part) feed(start);
    }
    ~Stream() { alDeleteBuffers(ALsizei(parts_.size()), parts_.data()); }

    // Adds half a second while there are less than four. A source that the busy game had left hungry goes on where the
    // sound has come to by now.
    void feed(double position) {
        takeBackPlayed();
        if (free_.size() == parts_.size()) reader_.moveTo(position);
        const std::size_t count = free_.empty() ? 0 : read();
        if (count == 0) return;
        alBufferData(free_.back(), formatOf(file_), samples_.data(), ALsizei(count * sizeof samples_[0]), file_.rate());
        alSourceQueueBuffers(source_, 1, &free_.back());
        free_.pop_back();
        ALint state = 0;
        alGetSourcei(source_, AL_SOURCE_STATE, &state);
        if (state != AL_PLAYING) alSourcePlay(source_);
    }

private:
    static constexpr int partsAtStart = 4;  // the frame in which a sound begins may be a long one

    void takeBackPlayed() {
        ALint played = 0;
        alGetSourcei(source_, AL_BUFFERS_PROCESSED, &played);
        for (; played > 0; --played) alSourceUnqueueBuffers(source_, 1, &free_.emplace_back());
    }

    // The next pass begins in the same part in which the last one ends.
    std::size_t read() {
        if (passesLeft_ <= 0) return 0;
        std::size_t count = reader_.read(samples_);
        while (count < samples_.size() && --passesLeft_ > 0) {
            reader_.moveTo(0);
            const std::size_t more = reader_.read(std::span(samples_).subspan(count));
            if (more == 0) passesLeft_ = 0;
            count += more;
        }
        return count;
    }

    const ALuint source_;
    const SoundFile& file_;
    SoundReader reader_;
    double passesLeft_;
    std::vector<std::int16_t> samples_;
    std::array<ALuint, 8> parts_{};
    std::vector<ALuint> free_;  // those that wait for samples
};

// The clock tells where a channel stands, so that it keeps the game's time with and without a device.
class Channel final : public SoundChannel {
public:
    Channel(Ref<FileSound> sound, double start, int repeats, double volume)
        : sound_(std::move(sound)), began_(Clock::preciseNow() - start), volume_(volume) {
        passes_ = repeats == Sound::endless ? std::numeric_limits<double>::infinity() : std::max(repeats, 0) + 1.0;
        if (Mixer::instance().hasDevice()) makeHeard(start);
    }
    ~Channel() override {
        if (source_) alDeleteSources(1, &source_);
    }

    bool hasEnded() const { return Clock::preciseNow() - began_ >= passes_ * sound_->length(); }

    void keepHeard() {
        alSourcef(source_, AL_GAIN, float(volume_));
        if (stream_) stream_->feed(position());
    }

    double position() const override {
        if (isStopped_) return stoppedAt_;
        return hasEnded() ? sound_->length() : std::fmod(Clock::preciseNow() - began_, sound_->length());
    }
    double volume() const override { return volume_; }
    void setVolume(double volume) override {
        volume_ = std::clamp(volume, 0.0, 1.0);
        if (!isStopped_) alSourcef(source_, AL_GAIN, float(volume_));
    }
    // What ends in the middle of a wave clicks, so it falls silent before it goes.
    void stop() override {
        if (isStopped_) return;
        stoppedAt_ = position();
        isStopped_ = true;
        alSourcef(source_, AL_GAIN, 0);
        Mixer::instance().remove(this);
    }

private:
    // What begins in the middle of a wave clicks, too, so it rises from silence with the next frame.
    void makeHeard(double start) {
        alGenSources(1, &source_);
        alSourcef(source_, AL_GAIN, start > 0 ? 0 : float(volume_));
        if (!sound_->buffer()) {
            stream_ = std::make_unique<Stream>(source_, sound_->file(), start, passes_);
            return;
        }
        alSourcei(source_, AL_BUFFER, ALint(sound_->buffer()));
        alSourcei(source_, AL_LOOPING, passes_ > 1);
        alSourcef(source_, AL_SEC_OFFSET, float(start / 1000));
        alSourcePlay(source_);
    }

    Ref<FileSound> sound_;
    double began_;
    double passes_;
    double volume_;
    double stoppedAt_ = 0;
    bool isStopped_ = false;
    std::unique_ptr<Stream> stream_;
    ALuint source_ = 0;
};

// Listeners may start and stop other channels.
void Mixer::deliverResults() {
    silent_.swap(stopped_);
    stopped_.clear();
    for (std::size_t i = playing_.size(); i-- > 0;) {
        if (i >= playing_.size()) continue;
        const Ref<Channel> channel = playing_[i];
        channel->keepHeard();
        if (!channel->hasEnded()) continue;
        channel->stop();
        channel->ended.dispatch();
    }
}

Ref<SoundChannel> FileSound::play(double startMilliseconds, int repeats, double volume) {
    if (Mixer::instance().isFull()) return {};
    const double start = std::clamp(startMilliseconds, 0.0, length());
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
    return make<FileSound>(SoundFile({bytes.begin(), bytes.end()}));
}
void Sound::openDevice() { Mixer::instance(); }
void Sound::mixWithOthers() { SDL_SetHint(SDL_HINT_AUDIO_CATEGORY, "ambient"); }

}  // namespace fern::platform
