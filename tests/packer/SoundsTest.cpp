/*
 * Checks the finished sounds by measuring them and the written music by reading its notes. The
 * first two tests open the files in build/package/sounds, so the package has to be built before
 * they run, and they tell effects from music by the recipes. The last one needs the music recipes
 * alone: Chord and readChords turn chord names into keys, and each note is held against the chord
 * of its half bar.
 */
#include <cmath>
#include <map>
#include <random>
#include <set>

#include <gtest/gtest.h>

#include "platform/base/Utf.h"
#include "platform/io/Formats.h"
#include "platform/sound/SoundFile.h"
#include "sandbox/packer/Plan.h"
#include "sandbox/packer/sound/Score.h"
#include "sandbox/packer/sound/SoundReport.h"

namespace fern::packer {
namespace {

Value recipesOf(const std::string& file) { return readJson(readText("sandbox/package/sounds/" + file)); }

// Those of the package that the game plays.
TEST(Sounds, NoneClipsStepsOrEndsInSilence) {
    // A recipe with "loop" is judged by its seam, as its end runs into its beginning. The others
    // are judged by their silent end.
    const Value effects = recipesOf("effects.json");
    for (const auto& file : std::filesystem::directory_iterator("build/package/sounds")) {
        const std::string name = file.path().stem();
        const SoundReport sound = examineSound(file);
        EXPECT_LT(sound.peak, 0.95) << name << " clips";
        if (effects[name].has("loop"))
            EXPECT_LT(sound.seam, 2) << name << " steps where it begins again";
        else
            EXPECT_LT(sound.silentEnd, 0.05) << name << " ends in silence, which keeps a channel busy";
    }
}

// Six effects begin almost together, over music and ambience, with all volumes at their highest: nothing limits them.
TEST(Sounds, FitBesideOneAnother) {
    // Samples of both channels lie in turn, so rate counts 64000 numbers a second. A moment is a
    // third of a second, and frame is 1066 * 2 = 2132 numbers, even so that a shifted sound keeps
    // its channels in place.
    constexpr std::size_t rate = 32000 * 2, moment = rate / 3, frame = rate / 60 * 2;
    const Value recipes = recipesOf("effects.json");
    std::map<std::string, std::vector<std::vector<std::int16_t>>> effects, music;
    for (const auto& file : std::filesystem::directory_iterator("build/package/sounds")) {
        std::string name = file.path().stem();
        // Asked before the digits are cut off, since the recipes know the full name. Without the
        // digits, numbered variants gather under one name.
        const bool isEffect = recipes.has(name);
        while (std::isdigit(name.back())) name.pop_back();
        (isEffect ? effects : music)[name].push_back(platform::SoundFile(readBytes(file)).decode());
    }
    // A fixed seed, so that a failure comes back on the next run.
    std::mt19937 chance(1);
    const auto below = [&](std::size_t count) { return std::size_t(chance()) % count; };
    std::vector<double> mix(moment);
    // Adds a sound to the mix from its own place "from" on, until the moment or the sound is over.
    // Samples are scaled to the range from -1 to 1, but their sum may go beyond it.
    const auto play = [&](const std::vector<std::int16_t>& sound, std::size_t from, std::size_t at, double volume) {
        for (std::size_t i = at; i < moment && from < sound.size(); ++i, ++from) mix[i] += volume * sound[from] / 32768;
    };

    double highest = 0;
    for (int round = 0; round < 3000; ++round) {
        std::ranges::fill(mix, 0);
        bool isCelebration = false;  // the game shows one at a time
        std::set<std::string> playing;
        while (playing.size() < 6) {
            const auto& [name, variants] = *std::next(effects.begin(), std::ptrdiff_t(below(effects.size())));
            const auto& sound = variants[below(variants.size())];
            // Longer than two seconds.
            const bool isFanfare = sound.size() > 2 * rate;
            // The order matters: a second fanfare is turned away before its name is inserted, so
            // it does not count among the six. A name that plays already fails to insert, so two
            // variants of one effect never sound together.
            if ((isFanfare && isCelebration) || !playing.insert(name).second) continue;
            isCelebration |= isFanfare;
            play(sound, 0, below(5) * frame, 1);
        }
        const auto& track = music["music"][below(music["music"].size())];
        // Doubling an index of pairs starts the track on its first channel.
        play(track, below(track.size() / 2) * 2, 0, 1);  // it has not given way yet
        play(music["ambient"][0], below(20 * rate) * 2, 0, 0.5);
        for (const double sample : mix) highest = std::max(highest, std::abs(sample));
    }
    EXPECT_LT(highest, 1);
}

struct Chord {
    // Reads a root letter, a sign, a kind and a bass after a slash. "Bbm7/F" has root 10, the
    // steps 0, 3, 7 and 10, thus the keys 10, 1, 5 and 8, and bass 5. Without a slash the root is
    // the bass. An unknown kind throws.
    explicit Chord(const std::string& name) {
        static const std::map<std::string, std::vector<int>> kinds = {
            {"", {0, 4, 7}},       {"m", {0, 3, 7}},       {"7", {0, 4, 7, 10}},   {"sus", {0, 5, 7}},
            {"m7", {0, 3, 7, 10}}, {"add9", {0, 2, 4, 7}}, {"7sus", {0, 5, 7, 10}}};
        const std::vector<std::string> parts = split(name, "/");
        const std::size_t length = parts[0].size() > 1 && (parts[0][1] == 'b' || parts[0][1] == '#') ? 2 : 1;
        root = keyOf(parts[0].substr(0, length));
        bass = parts.size() > 1 ? keyOf(parts[1]) : root;
        for (const int step : kinds.at(parts[0].substr(length))) keys.insert((root + step) % 12);
    }
    static int keyOf(const std::string& name) {
        static constexpr int steps[] = {9, 11, 0, 2, 4, 5, 7};  // A to G, above C
        // Adding 12 before the remainder keeps Cb from falling below zero: 0 + 12 - 1 is 11.
        return (steps[name[0] - 'A'] + 12 + (name.ends_with('#') ? 1 : name.ends_with('b') ? -1 : 0)) % 12;
    }
    // True for a key one half step beside a note of the chord, unless it belongs to the chord
    // itself. Against C, with 0, 4 and 7, key 65 is 5 and rubs with 4, while key 62 is 2 and
    // passes. Adding 11 is one step down, round the octave.
    bool rubs(int key) const {
        return !keys.contains(key % 12) && (keys.contains((key + 1) % 12) || keys.contains((key + 11) % 12));
    }

    int root = 0, bass = 0;
    std::set<int> keys;
};

// By half bars: "Am7-D" are two chords.
std::vector<Chord> readChords(const Value& recipe) {
    std::vector<Chord> halves;
    for (const std::string& bar : split(recipe["chords"].toText(), " ")) {
        if (bar.empty() || bar == "|") continue;
        const std::vector<std::string> names = split(bar, "-");
        // A bar with one name has the same front and back, so its chord fills both halves.
        halves.emplace_back(names.front());
        halves.emplace_back(names.back());
    }
    return halves;
}

// The pieces read as notes, against the chords that their recipes name.
TEST(Sounds, MusicKeepsToItsChordsAndComesHome) {
    const Value recipes = recipesOf("music.json");
    for (auto [name, recipe] : recipes.members()) {
        if (!recipe.has("chords")) continue;
        const std::vector<Chord> chords = readChords(recipe);
        // With 4 beats the pulse is 2, so beats 0 and 2 of a bar are strong. With 3 beats only the
        // first is.
        const double beats = recipe["beats"].toReal();
        // Between the strong beats a note may pass by.
        const double pulse = recipe["beats"].toInt() % 2 == 0 ? beats / 2 : beats;
        double end = 0;
        for (const Value& voice : recipe["voices"].items()) {
            const std::string instrument = voice["instrument"].toText();
            for (const WrittenNote& note : readNotes(recipe, voice)) {
                // Drums count for the length of the piece, though they have no key to compare, so
                // this comes before they are skipped.
                end = std::max(end, note.place + note.beats);
                if (instrument == "handdrum") continue;
                // In bars of 4 beats, a note at 6 falls into half 3, the second half of the second
                // bar. The small addition keeps a place like 5.9999 from slipping into the half
                // before.
                const auto half = std::size_t(2 * note.place / beats + 0.001);
                ASSERT_LT(half, chords.size()) << name;
                // The remainder is taken to the nearest multiple, so a note slightly early is as
                // strong as one slightly late.
                const bool isStrong = std::abs(std::remainder(note.place, pulse)) < 0.01;
                EXPECT_FALSE(isStrong && chords[half].rubs(note.key))
                    << name << ", bar " << half / 2 + 1 << ": " << instrument << " rubs against the chord";
            }
        }
        // Two halves make a bar: 16 halves of 4-beat bars must end at beat 32.
        EXPECT_NEAR(end, double(chords.size()) / 2 * beats, 0.01) << name << " has not a chord for each bar";
        EXPECT_EQ(Chord(recipe["key"].toText()).root, chords.back().bass) << name << " is not at home";
    }
}

}  // namespace
}  // namespace fern::packer
