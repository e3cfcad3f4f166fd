#include "platform/sound/Sound.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <limits>
#include <SDL.h>

#include "platform/base/Property.h"
#include "platform/run/BackgroundWork.h"
#include "platform/run/Clock.h"
#include "platform/run/Loop.h"
#include "platform/sound/SoundStream.h"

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
    int deviceNumber() const { return deviceNumber_; }  // grows with every device; 0 before the first
    bool isFull() const { return playing_.size() >= mostChannels; }
    void add(const Ref<Channel>& channel) { playing_.push_back(channel); }
    void remove(const Channel* channel) {
        const auto place = std::ranges::find(playing_, channel, &Ref<Channel>::get);
        if (place == playing_.end()) return;
        stopped_.push_back(*place);
        playing_.erase(place);
    }
    void wake() {
        heardAt_ = Clock::preciseNow();
        if (std::exchange(isResting_, false)) alcDeviceResumeSOFT(alcGetContextsDevice(context_));
    }
    void deliverResults() override;
    void settle() override {
        if (hasDevice()) SoundStream::settle();
    }

private:
    Mixer() {
        for (auto* channels : {&playing_, &stopped_}) channels->reserve(mostChannels);
        open();
        if (hasDevice()) std::atexit([] { instance().close(); });
    }
    void open() {
        openedAt_ = Clock::preciseNow();
        // A limiter costs more than all mixing. The sounds leave each other room instead.
        constexpr ALCint wishes[] = {ALC_OUTPUT_LIMITER_SOFT, ALC_FALSE, 0};
        if (ALCdevice* device = alcOpenDevice(nullptr)) context_ = alcCreateContext(device, wishes);
        if (!context_) return;
        alcMakeContextCurrent(context_);
        ++deviceNumber_;
    }
    void close() {
        if (!hasDevice()) return;
        ALCdevice* device = alcGetContextsDevice(context_);
        alcMakeContextCurrent(nullptr);
        alcDestroyContext(context_);
        alcCloseDevice(device);
        context_ = nullptr;
    }
    void replaceLostDevice();
    void restWhenQuiet();

    ALCcontext* context_ = nullptr;
    int deviceNumber_ = 0;
    double openedAt_ = 0;                // when a device was last looked for
    std::int64_t frame_ = 0;             // the last one in which it looked after its channels
    std::vector<Ref<Channel>> playing_;  // each lives at least until its end
    std::vector<Ref<Channel>> stopped_;  // not yet silent for a whole frame
    double heardAt_ = 0;                 // when something was last on the device
    bool isResting_ = false;
};

// Short sounds lie on the device as a whole. Of music and fanfares, each channel has only the next seconds there.
class FileSound final : public Sound {
public:
    explicit FileSound(Bytes bytes) : file_(std::make_shared<SoundFile>(std::move(bytes))) { buffer(); }
    ~FileSound() override {
        if (buffer_ && deviceNumber_ == Mixer::instance().deviceNumber()) alDeleteBuffers(1, &buffer_);
    }

    double length() const override { return file_->milliseconds(); }
    Ref<SoundChannel> play(double startMilliseconds, int repeats, double volume) override;
    const std::shared_ptr<const SoundFile>& file() const { return file_; }
    ALuint buffer();  // on the present device; 0 for a long one

private:
    const std::shared_ptr<const SoundFile> file_;
    ALuint buffer_ = 0;
    int deviceNumber_ = 0;  // of the device that has it
};

ALuint FileSound::buffer() {
    constexpr double longestWhole = 1000;
    if (length() > longestWhole || deviceNumber_ == Mixer::instance().deviceNumber()) return buffer_;
    deviceNumber_ = Mixer::instance().deviceNumber();
    const std::vector<std::int16_t> samples = file_->decode();
    alGenBuffers(1, &buffer_);
    alBufferData(buffer_, formatOf(*file_), samples.data(), ALsizei(samples.size() * sizeof samples[0]), file_->rate());
    return buffer_;
}

// The clock tells where a channel stands, so that it keeps the game's time with and without a device.
class Channel final : public SoundChannel {
public:
    Channel(Ref<FileSound> sound, double start, int repeats, double volume)
        : sound_(std::move(sound)), began_(Clock::preciseNow() - start), volume_(volume) {
        passes_ = repeats == Sound::endless ? std::numeric_limits<double>::infinity() : std::max(repeats, 0) + 1.0;
        if (volume_ > 0) enterDevice(start);
    }

    bool hasEnded() const { return Clock::preciseNow() - began_ >= passes_ * sound_->length(); }
    bool isOnDevice() const { return source_ != nullptr; }

    // Once a frame. What nobody hears leaves the device, which would read and mix it all the same.
    void keepHeard() {
        const bool wasSilent = std::exchange(isSilent_, isStopped_ || volume_ == 0);
        if (!isSilent_ && !source_) return enterDevice(position());
        if (isSilent_ && wasSilent) leaveDevice();
        setGain(isSilent_ ? 0 : volume_);
    }

    void leaveDevice() {
        stream_ = nullptr;
        source_ = nullptr;
    }

    double position() const override {
        if (isStopped_) return stoppedAt_;
        return hasEnded() ? sound_->length() : std::fmod(Clock::preciseNow() - began_, sound_->length());
    }
    double volume() const override { return volume_; }
    void setVolume(double volume) override {
        volume_ = std::clamp(volume, 0.0, 1.0);
        if (!isStopped_) setGain(volume_);
    }
    // What ends in the middle of a wave clicks, so it falls silent before it goes.
    void stop() override {
        if (isStopped_) return;
        stoppedAt_ = position();
        isStopped_ = true;
        setGain(0);
        Mixer::instance().remove(this);
    }

private:
    // What begins in the middle of a wave clicks, too, so it rises from silence with the next frame.
    void enterDevice(double start) {
        if (!Mixer::instance().hasDevice()) return;
        Mixer::instance().wake();
        source_ = std::make_shared<SoundSource>();
        setGain(start > 0 ? 0 : volume_);
        if (!sound_->buffer()) {
            stream_ = SoundStream::play(source_, sound_->file(), began_, passes_);
            return;
        }
        const ALuint source = source_->name;
        alSourcei(source, AL_BUFFER, ALint(sound_->buffer()));
        alSourcei(source, AL_LOOPING, passes_ > 1);
        alSourcef(source, AL_SEC_OFFSET, float(start / 1000));
        alSourcePlay(source);
    }

    void setGain(double gain) {
        if (source_) alSourcef(source_->name, AL_GAIN, float(gain));
    }

    Ref<FileSound> sound_;
    double began_;
    double passes_;
    double volume_;
    double stoppedAt_ = 0;
    bool isStopped_ = false;
    bool isSilent_ = false;                // as of the last frame
    std::shared_ptr<SoundSource> source_;  // none without a device, and while nobody hears it
    std::shared_ptr<SoundStream> stream_;  // feeds it, when the sound is long
};

// Listeners may start and stop other channels.
void Mixer::deliverResults() {
    if (std::exchange(frame_, Loop::frame()) == Loop::frame()) return;  // between two frames
    if (deviceNumber_ > 0) replaceLostDevice();
    std::erase_if(stopped_, [](const Ref<Channel>& channel) {
        channel->keepHeard();
        return !channel->isOnDevice();
    });
    for (std::size_t i = playing_.size(); i-- > 0;) {
        if (i >= playing_.size()) continue;
        const Ref<Channel> channel = playing_[i];
        channel->keepHeard();
        if (!channel->hasEnded()) continue;
        channel->stop();
        channel->ended.dispatch();
    }
    if (hasDevice()) restWhenQuiet();
}

// Headphones may take theirs along. What plays comes to the next one where it stands by then.
void Mixer::replaceLostDevice() {
    constexpr double patience = 10'000;  // opening one takes a moment, also when there is none
    ALCint isConnected = ALC_FALSE;
    if (hasDevice()) alcGetIntegerv(alcGetContextsDevice(context_), ALC_CONNECTED, 1, &isConnected);
    if (isConnected || Clock::preciseNow() - openedAt_ < patience) return;
    for (const auto* channels : {&playing_, &stopped_})
        for (const Ref<Channel>& channel : *channels) channel->leaveDevice();
    stopped_.clear();
    SoundStream::settle();
    close();
    isResting_ = false;
    open();
}

// In the background, and for who plays without sound, the device would mix silence for ever. It takes a moment to wake,
// so it does not rest between two taps.
void Mixer::restWhenQuiet() {
    constexpr double patience = 3000;
    const double now = Clock::preciseNow();
    if (!stopped_.empty() || std::ranges::any_of(playing_, &Channel::isOnDevice)) heardAt_ = now;
    if (isResting_ || now - heardAt_ < patience) return;
    isResting_ = true;
    alcDevicePauseSOFT(alcGetContextsDevice(context_));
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

Ref<Sound> Sound::decode(Bytes bytes) { return make<FileSound>(std::move(bytes)); }
void Sound::openDevice() { Mixer::instance(); }
void Sound::mixWithOthers() { SDL_SetHint(SDL_HINT_AUDIO_CATEGORY, "ambient"); }

}  // namespace fern::platform
