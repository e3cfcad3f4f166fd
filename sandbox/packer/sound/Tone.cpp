/*
 * Computes the samples of notes and sweeps and adds them to a stereo mix. For a note, the mix is
 * first made long enough and the strength and pitch over time are laid down once; the partials and
 * noises then read these and write to the same place. A sweep makes room anew for each repeat and
 * computes its wave or filtered noise sample by sample. Pitch changes only at the start of each
 * step of samples, strength at each sample. Pointers into the mix hold only until it grows again.
 */
#include "sandbox/packer/sound/Tone.h"

#include <algorithm>
#include <cmath>
#include <complex>
#include <numbers>

#include "platform/base/Errors.h"

namespace fern::packer {

namespace {

constexpr double circle = 2 * std::numbers::pi;
// At 32000 samples a second a step lasts 2 ms.
constexpr std::size_t samplesOfStep = 64;  // in which a tone keeps its pitch
constexpr double inaudible = 0.0005;

// In the middle both sides have the full volume, and panning only takes away from the far side: a
// pan of 0.5 gives half the volume on the left and all of it on the right.
Sides sidesOf(double volume, double pan) {
    return {float(volume * std::min(1 - pan, 1.0)), float(volume * std::min(1 + pan, 1.0))};
}

// The part of the mix that a tone is added to.
Sides* partOf(Samples& mix, double at, std::size_t count) {
    // A start before 0 is moved to 0. The mix only grows here, so what already sounds later stays,
    // but growing may move the samples and make earlier pointers invalid.
    const auto begin = std::size_t(std::max(at, 0.0) * sampleRate);
    if (mix.size() < begin + count) mix.resize(begin + count);
    return mix.data() + begin;
}

void add(Sides& place, double sample, const Sides& sides) {
    place[0] += float(sample) * sides[0];
    place[1] += float(sample) * sides[1];
}

// The fall ends at the length and starts one release before it: with a length of 1 and a release
// of 0.1, it begins at 0.9. Where attack and release overlap, both factors apply.
double envelope(double at, double attack, double release, double length) {
    const double rise = attack > 0 ? std::min(at / attack, 1.0) : 1;
    const double fall = release > 0 ? std::clamp((length - at) / release, 0.0, 1.0) : 1;
    return rise * fall;
}

// Lets through what lies around one frequency; each further stage leaves less of the rest.
class BandPass {
public:
    BandPass(double width, int stages)
        : damping_(std::clamp(width, 0.02, 2.0)), stages_(std::size_t(std::max(stages, 1))) {}

    void tune(double frequency) {
        // Frequencies above a seventh of the sample rate, about 4571 Hz, are tuned to that limit.
        cutoff_ = 2 * std::sin(std::numbers::pi * std::min(frequency, sampleRate / 7.0) / sampleRate);
    }
    double filter(double input) {
        for (Stage& stage : stages_) {
            stage.low += cutoff_ * stage.band;
            stage.band += cutoff_ * (input - stage.low - damping_ * stage.band);
            // A narrow band rings up to about 1 / damping at its centre. Multiplying by the
            // damping evens that out, so that the width hardly changes how loud the centre is.
            input = stage.band * damping_;
        }
        return input;
    }

private:
    struct Stage {
        double low = 0, band = 0;
    };
    double cutoff_ = 0, damping_;
    std::vector<Stage> stages_;
};

// --- Notes

// What the partials and noises of a note share.
struct Stroke {
    // Only a reference, so the note must outlive the stroke.
    const Note& note;
    Sides* place;                // of its first sample in the mix
    std::vector<double> shape;   // how strong it is at each sample
    std::vector<double> detune;  // how far it is off its pitch in each step
};

// A note trembles once it has stood for a while, in pitch and in strength.
Stroke strike(const Value& instrument, const Note& note, Samples& mix) {
    const double attack = instrument["attack"].toReal(0.005), release = instrument["release"].toReal(0.1);
    const double vibrato = instrument["vibrato"].toReal(), bend = instrument["bend"].toReal();
    // A held instrument sounds as long as the note is written, any other one for its own ring
    // time. The release comes on top of either.
    const double length = (instrument["held"].isTrue() ? note.seconds : instrument["ring"].toReal(1)) + release;
    const auto count = std::size_t(length * sampleRate);

    Stroke stroke{note, partOf(mix, note.at, count), std::vector<double>(count), {}};
    double tremble = 0;
    for (std::size_t i = 0; i < count; ++i) {
        const double now = double(i) / sampleRate;
        if (i % samplesOfStep == 0) {
            // The tremble starts after about 0.13 seconds and is full after about 0.47. The seed
            // shifts its phase, so that notes played together do not all tremble in step.
            tremble =
                vibrato * std::clamp(now * 3 - 0.4, 0.0, 1.0) * std::sin(circle * 5.2 * now + double(note.seed % 7));
            // The bend dies away fast: after 0.1 seconds about 1% of it is left.
            stroke.detune.push_back(1 + bend * std::exp(-now * 45) + tremble);
        }
        // A vibrato of 0.005 moves the pitch by 0.5% and the strength by 10%.
        stroke.shape[i] = (1 + 20 * tremble) * envelope(now, attack, release, length);
    }
    return stroke;
}

// A partial lists its ratio to the pitch of the note, its loudness, its fade per second and its
// shift in pan.
void playPartial(const Value& partial, const Stroke& stroke) {
    const Note& note = stroke.note;
    const double ratio = partial[0].toReal(1), pitch = note.frequency * ratio, fade = partial[2].toReal();
    // Near half the sample rate a tone could no longer be told from a lower one.
    if (pitch > sampleRate / 2.2) return;
    // Higher partials lose more when played softly: at a strength of 0.5, ratio 1 keeps 0.5 of its
    // loudness, and ratio 5 or more keeps 0.25.
    const double loud = partial[1].toReal(1) * std::pow(note.strength, 1 + 0.25 * std::min(ratio - 1, 4.0));
    const Sides sides = sidesOf(loud * note.volume, std::clamp(note.pan + partial[3].toReal(), -1.0, 1.0));

    std::complex<double> swing = 1, step;  // turns once a wave, and shrinks as the partial fades
    for (std::size_t i = 0; i < stroke.shape.size(); ++i) {
        if (i % samplesOfStep == 0) {
            // norm gives the square of the length, so the limit is squared as well.
            if (std::norm(swing) < inaudible * inaudible) return;
            // Only the turn for one sample changes here. The swing itself carries on, so a new
            // pitch leaves no jump in the wave.
            step = std::polar(std::exp(-fade / sampleRate),
                              circle * pitch * stroke.detune[i / samplesOfStep] / sampleRate);
        }
        swing = {swing.real() * step.real() - swing.imag() * step.imag(),
                 swing.real() * step.imag() + swing.imag() * step.real()};
        add(stroke.place[i], swing.imag() * stroke.shape[i], sides);
    }
}

// Breath, the nail on a string, the hand on a skin.
void playNoise(const Value& noise, const Stroke& stroke, Noise& chance) {
    const Note& note = stroke.note;
    // The loss per sample that adds up to exp(-fade) after one second.
    const double fading = std::exp(-noise[2].toReal() / sampleRate);
    const Sides sides = sidesOf(noise[1].toReal(1) * note.volume * note.strength, note.pan);
    BandPass band(noise[3].toReal(0.5), 2);
    band.tune(note.frequency * noise[0].toReal(1));
    double loud = 1;
    for (std::size_t i = 0; i < stroke.shape.size() && loud > inaudible; ++i, loud *= fading)
        add(stroke.place[i], band.filter(chance.next()) * loud * stroke.shape[i], sides);
}

// --- Sweeps

double waveAt(std::string_view wave, double phase) {
    // The phase counts whole waves, so only its fraction matters: 2.25 is a quarter of the way
    // through.
    const double turn = phase - std::floor(phase);
    if (wave == "sine") return std::sin(circle * turn);
    if (wave == "triangle") return 4 * std::abs(turn - 0.5) - 1;
    if (wave == "square") return turn < 0.5 ? 0.6 : -0.6;
    if (wave == "saw") return 1 - 2 * turn;
    throw Error("There is no wave \"" + std::string(wave) + "\".");
}

// Comes and goes like wind, from -1 to 1, and never the same way twice.
double gust(double at, std::uint32_t seed) {
    double sum = 0;
    for (const double seconds : {4.7, 1.9}) {
        const double place = at / seconds, share = place - std::floor(place);
        // Both ends of a stretch draw from seeds numbered by place, so the end of one stretch is
        // the start of the next and the curve has no jumps. The weight flattens out at both ends;
        // halfway it is 0.5.
        const auto number = std::uint32_t(place) + ++seed * 1000;
        sum += std::lerp(Noise(number).next(), Noise(number + 1).next(), share * share * (3 - 2 * share)) / 2;
    }
    return sum;
}

}  // namespace

void playNote(const Value& instrument, const Note& note, Samples& mix) {
    // Must come first, as it grows the mix; nothing after it may do so while the stroke is in use.
    const Stroke stroke = strike(instrument, note, mix);
    for (const Value& partial : instrument["partials"].items()) playPartial(partial, stroke);
    Noise chance(note.seed);
    for (const Value& noise : instrument["noises"].items()) playNoise(noise, stroke, chance);
}

void playSweep(const Value& voice, std::uint32_t seed, Samples& mix) {
    const std::string wave = voice["sweep"].toText();
    const double seconds = voice["seconds"].toReal(0.2), volume = voice["volume"].toReal(0.5);
    const double from = voice["from"].toReal(440), to = voice["to"].toReal(from);
    const double attack = voice["attack"].toReal(0.005), release = voice["release"].toReal(seconds);
    const double every = voice["every"].toReal(seconds), scatter = voice["scatter"].toReal();
    const double tremolo = voice["tremolo"].toReal(), wander = voice["wander"].toReal();
    const auto count = std::size_t(seconds * sampleRate);

    Noise noise(seed), chance(seed + 100);
    for (int repeat = 0; repeat < voice["repeats"].toInt(1); ++repeat) {
        // Scatter only delays: with 0.25 and a repeat every second, each comes up to half a second
        // late.
        const double begin = voice["at"].toReal() + every * (repeat + scatter * (chance.next() + 1));
        const double bent = std::exp2(scatter * chance.next());
        const Sides sides = sidesOf(volume * (1 - scatter * std::abs(chance.next())), voice["pan"].toReal());
        Sides* place = partOf(mix, begin, count);
        BandPass band(voice["width"].toReal(0.5), voice["filters"].toInt(1));
        double phase = 0, frequency = from, loud = 1;
        for (std::size_t i = 0; i < count; ++i) {
            const double at = double(i) / sampleRate;
            if (i % samplesOfStep == 0) {
                // Time is counted in the mix and not in the repeat, so overlapping repeats feel
                // the same gust.
                const double blow = wander > 0 ? wander * gust(begin + at, 3 * seed) : 0;
                // Glides by equal ratios: from 400 to 100 Hz it passes 200 halfway.
                frequency = bent * from * std::pow(to / from, at / seconds) * std::exp2(blow);
                band.tune(frequency);
                loud = (1 + blow) * (tremolo > 0 ? 0.6 + 0.4 * std::sin(circle * tremolo * at) : 1);
            }
            // Summing up the phase keeps the wave unbroken when the frequency changes.
            phase += frequency / sampleRate;
            const double tone = wave == "noise" ? band.filter(noise.next()) : waveAt(wave, phase);
            add(place[i], tone * loud * envelope(at, attack, release, seconds), sides);
        }
    }
}

}  // namespace fern::packer
