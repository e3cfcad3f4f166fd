/*
 * Streams long sounds to OpenAL sources from one background thread. play makes a stream and hands
 * it to the Feeder, which holds it weakly and calls feed on it in rounds. Each feed takes back the
 * buffers that were played, fills them with the next samples and queues them again. When the last
 * shared pointer goes, the destructor silences the source, and a later round drops the expired
 * entry.
 */
#include "platform/sound/SoundStream.h"

#include <algorithm>
#include <cmath>
#include <condition_variable>
#include <mutex>
#include <thread>

#include "platform/run/Clock.h"

namespace fern::platform {

// The thread. It sleeps while nothing long plays.
class SoundStream::Feeder {
public:
    static Feeder& instance() {
        static Feeder feeder;
        return feeder;
    }

    ~Feeder() {
        {
            const std::lock_guard lock(mutex_);
            // Both waits in run test hasNews_ alone, so without it the thread could sleep on and
            // join would never return.
            isEnding_ = hasNews_ = true;
        }
        changed_.notify_one();
        thread_.join();
    }

    void add(const std::shared_ptr<SoundStream>& stream) {
        {
            const std::lock_guard lock(mutex_);
            streams_.push_back(stream);
            hasNews_ = true;
        }
        changed_.notify_one();
    }

    void settle() {
        std::unique_lock lock(mutex_);
        // A round may hold the last pointer to a stream and destroy it on the feeder's thread, so
        // waiting for the end of the round covers that too.
        hasFed_.wait(lock, [&] { return !hasNews_ && !isFeeding_; });
    }

private:
    void run() {
        // Four parts of half a second make up to two seconds of sound, so a round every 250 ms
        // comes well before they run out.
        constexpr std::chrono::milliseconds pause{250};
        std::unique_lock lock(mutex_);
        while (!isEnding_) {
            // Cleared before the list is copied and under the same lock: a stream added during the
            // round sets it again, and the wait below returns at once.
            hasNews_ = false;
            isFeeding_ = true;
            std::erase_if(streams_, [](const auto& stream) { return stream.expired(); });
            // Feeding works on a copy without the lock, so add doesn't wait while samples are
            // decoded.
            const std::vector<std::weak_ptr<SoundStream>> streams = streams_;
            lock.unlock();
            for (const auto& stream : streams)
                if (const auto playing = stream.lock()) playing->feed();
            lock.lock();
            isFeeding_ = false;
            hasFed_.notify_all();
            const auto hasNews = [&] { return hasNews_; };
            if (streams_.empty())
                changed_.wait(lock, hasNews);
            else
                changed_.wait_for(lock, pause, hasNews);
        }
    }

    std::mutex mutex_;
    std::condition_variable changed_, hasFed_;
    std::vector<std::weak_ptr<SoundStream>> streams_;
    bool hasNews_ = false;
    bool isFeeding_ = false;
    bool isEnding_ = false;
    // Declared last, so that the members run uses are ready before the thread starts.
    std::thread thread_{&Feeder::run, this};
};

// SoundFile admits one or two channels, so what isn't stereo is mono.
ALenum formatOf(const SoundFile& file) { return file.channels() == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16; }

std::shared_ptr<SoundStream> SoundStream::play(std::shared_ptr<SoundSource> source,
                                               std::shared_ptr<const SoundFile> file, double began, double passes) {
    auto stream = std::make_shared<SoundStream>(std::move(source), std::move(file), began, passes);
    Feeder::instance().add(stream);
    return stream;
}

void SoundStream::settle() { Feeder::instance().settle(); }

// The rate is halved before it is multiplied, which keeps frames whole: 11025 in stereo gives 5512
// * 2 = 11024 samples.
SoundStream::SoundStream(std::shared_ptr<SoundSource> source, std::shared_ptr<const SoundFile> file, double began,
                         double passes)
    : source_(std::move(source)), file_(std::move(file)), began_(began), passes_(passes), reader_(*file_),
      samples_(std::size_t(file_->rate() / 2 * file_->channels())), free_(parts_.size()) {
    alGenBuffers(ALsizei(parts_.size()), parts_.data());
    std::ranges::copy(parts_, free_.begin());
    moveToPresent();
}

SoundStream::~SoundStream() {
    // OpenAL refuses to delete buffers that a source still holds, so it is stopped and emptied
    // first.
    alSourceStop(source_->name);
    alSourcei(source_->name, AL_BUFFER, 0);
    alDeleteBuffers(ALsizei(parts_.size()), parts_.data());
}

// Begins where it was asked to. A source that has run dry since goes on where the sound has come to by now.
void SoundStream::feed() {
    takeBackPlayed();
    // All parts being free after the beginning means that nothing is queued any more.
    if (hasBegun_ && passesLeft_ > 0 && free_.size() == parts_.size()) moveToPresent();
    while (!free_.empty()) {
        const std::size_t count = read();
        if (count == 0) return;
        queue(count);
    }
}

void SoundStream::moveToPresent() {
    const double played = Clock::preciseNow() - began_;
    // With a sound of 2000 ms, 3 passes and 4500 ms gone, floor(2.25) leaves 1 pass, which goes on
    // at 500 ms.
    passesLeft_ = passes_ - std::floor(played / file_->milliseconds());
    reader_.moveTo(std::fmod(played, file_->milliseconds()));
}

void SoundStream::takeBackPlayed() {
    ALint played = 0;
    alGetSourcei(source_->name, AL_BUFFERS_PROCESSED, &played);
    for (; played > 0; --played) alSourceUnqueueBuffers(source_->name, 1, &free_.emplace_back());
}

void SoundStream::queue(std::size_t count) {
    alBufferData(free_.back(), formatOf(*file_), samples_.data(), ALsizei(count * sizeof samples_[0]), file_->rate());
    alSourceQueueBuffers(source_->name, 1, &free_.back());
    free_.pop_back();
    ALint state = 0;
    alGetSourcei(source_->name, AL_SOURCE_STATE, &state);
    // Queueing doesn't start a source, neither a new one nor one that stopped when it ran dry.
    if (state != AL_PLAYING) alSourcePlay(source_->name);
    hasBegun_ = true;
}

// The next pass begins in the same part in which the last one ends.
std::size_t SoundStream::read() {
    if (passesLeft_ <= 0) return 0;
    std::size_t count = reader_.read(samples_);
    // A short read means that the pass has ended. With 2 passes left the count drops to 1 and the
    // rest is filled from the start; with 1 it drops to 0 and the short part is the last. A
    // remaining fraction still plays a whole pass.
    while (count < samples_.size() && --passesLeft_ > 0) {
        reader_.moveTo(0);
        const std::size_t more = reader_.read(std::span(samples_).subspan(count));
        // Nothing right after the rewind would repeat for ever with endless passes, so the stream
        // ends here.
        if (more == 0) passesLeft_ = 0;
        count += more;
    }
    return count;
}

}  // namespace fern::platform
