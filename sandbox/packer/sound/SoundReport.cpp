/*
 * Reads finished sound files back and measures them. examineSound() decodes one file and gathers
 * its figures, among them how well it would loop; tableOfSounds() does so for a whole package and
 * prints a line for each file.
 */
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
    // With one channel both indices are i, so it fills both sides; with two they are 2i and 2i +
    // 1.
    for (std::size_t i = 0; i < samples.size(); ++i)
        samples[i] = {float(plain[i * channels]) / 32768, float(plain[(i + 1) * channels - 1]) / 32768};
    return samples;
}

// How sharply the wave turns at the end of the last 10 milliseconds when the first ones follow, over how sharply it
// turns elsewhere in them.
double seamOf(const Samples& samples) {
    // A sound shorter than 10 milliseconds is taken whole for both halves.
    const std::size_t beside = std::min<std::size_t>(samples.size(), sampleRate / 100);
    Samples around(samples.end() - std::ptrdiff_t(beside), samples.end());
    around.insert(around.end(), samples.begin(), samples.begin() + std::ptrdiff_t(beside));
    // Starts above 0, so that a silent or perfectly straight stretch does not divide by zero.
    float elsewhere = 1e-4f, atSeam = 0;
    for (std::size_t i = 1; i + 1 < around.size(); ++i) {
        const Sides &one = around[i - 1], &two = around[i], &three = around[i + 1];
        const float turn = peakOf(Sides{one[0] - 2 * two[0] + three[0], one[1] - 2 * two[1] + three[1]});
        // The end meets the beginning between beside - 1 and beside, so the turns at these two
        // belong to the seam. A result above 1 means that it stands out from its surroundings.
        float& highest = i == beside - 1 || i == beside ? atSeam : elsewhere;
        highest = std::max(highest, turn);
    }
    return atSeam / elsewhere;
}

}  // namespace

SoundReport examineSound(const std::filesystem::path& file) {
    const Samples samples = readSound(file);
    const auto heard =
        std::find_if(samples.rbegin(), samples.rend(), [](const Sides& sides) { return peakOf(sides) >= silence; });
    // If nothing is audible, the search runs through to the front and the silent end is the whole
    // length.
    return {.seconds = double(samples.size()) / sampleRate,
            .peak = peakOf(samples),
            .loudness = loudnessOf(samples),
            .audible = shareAbove(samples, lowestOfSmallSpeakers),
            .silentEnd = double(heard - samples.rbegin()) / sampleRate,
            .seam = seamOf(samples)};
}

std::string tableOfSounds(const std::filesystem::path& package) {
    // A set, since a directory is listed in no particular order and the table should be sorted.
    std::set<std::filesystem::path> files;
    for (const auto& entry : std::filesystem::directory_iterator(package / "sounds")) files.insert(entry.path());

    std::string table = "sound                        seconds  peak dB   LUFS  above 400 Hz\n";
    for (const std::filesystem::path& file : files) {
        const SoundReport sound = examineSound(file);
        char line[120];
        // A name longer than 28 pushes its columns to the right, and snprintf cuts the line at 119
        // characters.
        std::snprintf(line, sizeof line, "%-28s %7.2f  %7.1f  %5.1f  %10.0f %%\n", file.stem().c_str(), sound.seconds,
                      20 * std::log10(sound.peak), sound.loudness, 100 * sound.audible);
        table += line;
    }
    return table;
}

}  // namespace fern::packer
