/*
 * Checks and decodes sounds held in memory through libsndfile, which reads the bytes as if they
 * were a file. The SoundFile constructor opens them just long enough to check the header and keep
 * channels, rate and length. SoundReader opens them anew for itself, so readers of one file don't
 * disturb each other's position, and decode is a loop over such a reader.
 */
#include "platform/sound/SoundFile.h"

#include <algorithm>
#include <cstring>
#include <memory>
#include <sndfile.h>
#include <span>

#include "platform/base/Errors.h"

namespace fern::platform {

namespace {

constexpr int lowestRate = 4000, highestRate = 96000;
constexpr int longestSeconds = 600;

// Bytes that the sound library reads like a file.
struct Source {
    std::span<const std::uint8_t> bytes;
    sf_count_t place = 0;

    static Source& of(void* self) { return *static_cast<Source*>(self); }

    static sf_count_t length(void* self) { return sf_count_t(of(self).bytes.size()); }
    static sf_count_t tell(void* self) { return of(self).place; }
    static sf_count_t seek(sf_count_t offset, int from, void* self) {
        const sf_count_t base = from == SEEK_CUR ? tell(self) : from == SEEK_END ? length(self) : 0;
        // A target outside the bytes is clamped, so place stays between 0 and length and the
        // subtraction in read can't go negative.
        return of(self).place = std::clamp<sf_count_t>(base + offset, 0, length(self));
    }
    static sf_count_t read(void* target, sf_count_t count, void* self) {
        count = std::clamp<sf_count_t>(count, 0, length(self) - tell(self));
        if (count > 0) std::memcpy(target, of(self).bytes.data() + tell(self), std::size_t(count));
        of(self).place += count;
        return count;
    }
};

}  // namespace

class OpenSound {
public:
    explicit OpenSound(std::span<const std::uint8_t> bytes) : source_{bytes} {
        SF_VIRTUAL_IO access{Source::length, Source::seek, Source::read, nullptr, Source::tell};
        // The library keeps the address of source_ for its callbacks, so an OpenSound must not
        // move while it is open.
        file_.reset(sf_open_virtual(&access, SFM_READ, &info, &source_));
        if (!file_) throw Error(std::string("Unreadable sound: ") + sf_strerror(nullptr));
    }
    SNDFILE* get() const { return file_.get(); }

    SF_INFO info{};

private:
    struct Close {
        void operator()(SNDFILE* file) const { sf_close(file); }
    };
    Source source_;
    // Declared after source_ and so destroyed before it: the file is closed while its source still
    // exists.
    std::unique_ptr<SNDFILE, Close> file_;
};

SoundFile::SoundFile(std::vector<std::uint8_t> bytes) : bytes_(std::move(bytes)) {
    const OpenSound file(bytes_);
    const SF_INFO& info = file.info;
    if (info.channels < 1 || info.channels > 2 || info.samplerate < lowestRate || info.samplerate > highestRate)
        throw Error("Unreadable sound: neither mono nor stereo, or of an unusual rate.");
    // Frames count once for all channels. At 44100 a second the limit is 600 * 44100 = 26460000
    // frames.
    if (info.frames < 1 || info.frames > sf_count_t(longestSeconds) * info.samplerate)
        throw Error("Unreadable sound: it is empty or too long.");
    channels_ = info.channels;
    rate_ = info.samplerate;
    milliseconds_ = 1000.0 * double(info.frames) / rate_;
}

std::vector<std::int16_t> SoundFile::decode() const {
    SoundReader reader(*this);
    // The beginning may promise anything, so the samples are counted as they come.
    const std::size_t most = std::size_t(longestSeconds) * std::size_t(rate_ * channels_);
    // Room for 16384 whole frames, so 32768 samples in stereo: libsndfile wants a multiple of the
    // channel count.
    std::vector<std::int16_t> samples, part(std::size_t(channels_) << 14);
    while (const std::size_t count = reader.read(part)) {
        samples.insert(samples.end(), part.begin(), part.begin() + std::ptrdiff_t(count));
        if (samples.size() > most) throw Error("Unreadable sound: it is too long.");
    }
    if (samples.empty()) throw Error("Unreadable sound: it is empty.");
    return samples;
}

SoundReader::SoundReader(const SoundFile& file) : sound_(std::make_unique<OpenSound>(file.bytes_)), file_(file) {}
// Stands here because unique_ptr can delete an OpenSound only where that type is complete.
SoundReader::~SoundReader() = default;

void SoundReader::moveTo(double milliseconds) {
    // The library seeks by frames, not samples: 1500 ms at 44100 a second is frame 66150 in mono
    // and stereo alike.
    sf_seek(sound_->get(), sf_count_t(milliseconds * file_.rate() / 1000), SEEK_SET);
}

std::size_t SoundReader::read(std::span<std::int16_t> samples) {
    return std::size_t(
        std::max<sf_count_t>(sf_read_short(sound_->get(), samples.data(), sf_count_t(samples.size())), 0));
}

}  // namespace fern::platform
