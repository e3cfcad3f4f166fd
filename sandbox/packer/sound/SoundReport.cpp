#include "sandbox/packer/sound/SoundReport.h"

#include <set>

#include "platform/sound/SoundFile.h"
#include "sandbox/packer/Plan.h"
#include "sandbox/packer/sound/Loudness.h"

namespace fern::packer {

namespace {

constexpr double lowestOfSmallSpeakers = 400;

Samples readSound(const std::filesystem::path& file) {
    const platform::SoundFile sound(readBytes(file));
    const std::vector<std::int16_t> plain = sound.decode();
    const auto channels = std::size_t(sound.channels());
    Samples samples(plain.size() / channels);
    for (std::size_t i = 0; i < samples.size(); ++i)
        samples[i] = {float(plain[i * channels]) / 32768, float(plain[(i + 1) * channels - 1]) / 32768};
    return samples;
}

float stepBetween(const Sides& one, const Sides& other) { return peakOf({one[0] - other[0], one[1] - other[1]}); }

double seamOf(const Samples& samples) {
    const std::size_t beside = std::min<std::size_t>(samples.size() - 1, sampleRate / 100);
    float largest = 1e-3f;
    for (std::size_t i = 0; i < beside; ++i)
        largest = std::max({largest, stepBetween(samples[i], samples[i + 1]),
                            stepBetween(samples[samples.size() - 1 - i], samples[samples.size() - 2 - i])});
    return stepBetween(samples.back(), samples.front()) / largest;
}

}  // namespace

SoundReport examineSound(const std::filesystem::path& file) {
    const Samples samples = readSound(file);
    const auto heard =
        std::find_if(samples.rbegin(), samples.rend(), [](const Sides& sides) { return peakOf(sides) >= silence; });
    return {.seconds = double(samples.size()) / sampleRate,
            .peak = peakOf(samples),
            .loudness = loudnessOf(samples),
            .audible = shareAbove(samples, lowestOfSmallSpeakers),
            .silentEnd = double(heard - samples.rbegin()) / sampleRate,
            .seam = seamOf(samples)};
}

std::string tableOfSounds(const std::filesystem::path& package) {
    std::set<std::filesystem::path> files;
    for (const auto& entry : std::filesystem::directory_iterator(package / "sounds")) files.insert(entry.path());

    std::string table = "sound                        seconds  peak dB   LUFS  above 400 Hz\n";
    for (const std::filesystem::path& file : files) {
        const SoundReport sound = examineSound(file);
        char line[120];
        std::snprintf(line, sizeof line, "%-28s %7.2f  %7.1f  %5.1f  %10.0f %%\n", file.stem().c_str(), sound.seconds,
                      20 * std::log10(sound.peak), sound.loudness, 100 * sound.audible);
        table += line;
    }
    return table;
}

}  // namespace fern::packer
