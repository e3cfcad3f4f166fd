/*
 * Turns recipes into sound files. planSounds() adds a job for each recipe file, makeSounds() plays
 * its recipes in parallel through one shared Synth, and encode() packs the samples with
 * libsndfile, which writes into memory through the callbacks of Sink. The length decides both the
 * format and the file's ending, and both ask isShort(), so that they agree.
 */
#include <algorithm>
#include <sndfile.h>

#include "platform/base/Errors.h"
#include "platform/io/Formats.h"
#include "sandbox/packer/Kinds.h"
#include "sandbox/packer/Parallel.h"
#include "sandbox/packer/sound/Finish.h"
#include "sandbox/packer/sound/Synth.h"

namespace fern::packer {

namespace {

// What the sound library writes into.
struct Sink {
    Bytes bytes;
    // Where the next write goes, which can be before the end.
    std::size_t place = 0;
};

sf_count_t sizeOf(void* sink) { return sf_count_t(static_cast<Sink*>(sink)->bytes.size()); }
sf_count_t placeIn(void* sink) { return sf_count_t(static_cast<Sink*>(sink)->place); }
// The library wants a reader, but the file is opened only for writing.
sf_count_t readNothing(void*, sf_count_t, void*) { return 0; }

sf_count_t seekIn(sf_count_t offset, int whence, void* user) {
    auto& sink = *static_cast<Sink*>(user);
    const std::size_t from = whence == SEEK_SET ? 0 : whence == SEEK_CUR ? sink.place : sink.bytes.size();
    // A negative offset wraps around as unsigned and still adds up right: -4 from an end at 100
    // gives 96.
    sink.place = from + std::size_t(offset);
    return placeIn(user);
}

sf_count_t writeTo(const void* data, sf_count_t count, void* user) {
    auto& sink = *static_cast<Sink*>(user);
    const auto* bytes = static_cast<const std::uint8_t*>(data);
    // Grows only when a write passes the end, so the encoder can go back and overwrite a header
    // without losing what follows.
    if (sink.bytes.size() < sink.place + std::size_t(count)) sink.bytes.resize(sink.place + std::size_t(count));
    std::copy(bytes, bytes + count, sink.bytes.begin() + std::ptrdiff_t(sink.place));
    sink.place += std::size_t(count);
    return count;
}

// The game reads short sounds as a whole in the frame that wants them, so they must not take long to unpack.
bool isShort(const Samples& samples) { return samples.size() < sampleRate; }

// Both sides, also where they are alike: devices play a single one 4.5 dB softer.
Bytes encode(const Samples& samples) {
    Sink sink;
    // The order is fixed by the library: length, seek, read, write, tell.
    SF_VIRTUAL_IO access{sizeOf, seekIn, readNothing, writeTo, placeIn};
    SF_INFO info{};
    info.samplerate = sampleRate;
    info.channels = 2;
    // Below 32000 samples, one second, it is FLAC, otherwise Vorbis.
    info.format = isShort(samples) ? SF_FORMAT_FLAC | SF_FORMAT_PCM_16 : SF_FORMAT_OGG | SF_FORMAT_VORBIS;
    SNDFILE* file = sf_open_virtual(&access, SFM_WRITE, &info, &sink);
    if (!file) throw Error(std::string("The sound cannot be encoded: ") + sf_strerror(nullptr));

    double quality = 0.2;
    sf_command(file, SFC_SET_VBR_ENCODING_QUALITY, &quality, sizeof quality);
    // The encoder keeps a whole call's samples on the stack.
    constexpr std::size_t portion = 4096;
    for (std::size_t i = 0; i < samples.size(); i += portion)
        sf_writef_float(file, samples[i].data(), sf_count_t(std::min(portion, samples.size() - i)));
    // Closing writes what the encoder still holds, so the bytes are complete only after it.
    sf_close(file);
    return std::move(sink.bytes);
}

void makeSounds(const std::filesystem::path& recipes, const std::filesystem::path& instruments, Output& output) {
    const Synth synth(readJson(readText(instruments)));
    const Value all = readJson(readText(recipes));
    std::vector<std::pair<std::string, Value>> sounds;
    // A list, so that the parallel jobs can reach their recipe by number.
    for (auto [name, recipe] : all.members()) sounds.emplace_back(name, recipe);

    inParallel(sounds.size(), [&](std::size_t index) {
        const auto& [name, recipe] = sounds[index];
        try {
            const Samples samples = synth.play(recipe);
            output.write("sounds/" + name + (isShort(samples) ? ".flac" : ".ogg"), encode(samples));
        } catch (const std::exception& error) {
            // Many sounds share a job, so the message has to say which one failed.
            throw Error("Sound \"" + name + "\": " + error.what());
        }
    });
}

}  // namespace

void planSounds(Plan& plan) {
    // Lies among the recipes but is none itself, so it is left out below and given to each job as
    // a second source.
    const std::filesystem::path instruments = plan.folder() / "sounds" / "instruments.json";
    for (const std::filesystem::path& recipes : plan.files("sounds", ".json"))
        if (recipes != instruments)
            plan.add("sounds/" + recipes.stem().string(), {recipes, instruments},
                     [recipes, instruments](Output& output) { makeSounds(recipes, instruments, output); });
}

}  // namespace fern::packer
