#include "sandbox/packer/sound/Synth.h"

#include <algorithm>
#include <cmath>
#include <complex>
#include <numbers>

#include "platform/base/Errors.h"
#include "platform/base/Utf.h"

namespace fern::packer {

namespace {

constexpr double circle = 2 * std::numbers::pi;
constexpr std::size_t samplesOfStep = 64;  // in which a note keeps its pitch

void add(Samples& mix, std::size_t place, double sample) {
    if (place >= mix.size()) mix.resize(place + 1);
    mix[place] += float(sample);
}

double envelope(double at, double attack, double release, double length) {
    const double rise = attack > 0 ? std::min(at / attack, 1.0) : 1;
    const double fall = release > 0 ? std::clamp((length - at) / release, 0.0, 1.0) : 1;
    return rise * fall;
}

// The same noise in every build.
class Noise {
public:
    double next() {
        state_ = state_ * 1664525u + 1013904223u;
        return double(state_) / 2147483648.0 - 1;
    }

private:
    std::uint32_t state_ = 20260;
};

// Lets through what lies around one frequency.
class BandPass {
public:
    double filter(double input, double frequency, double width) {
        const double cutoff = 2 * std::sin(std::numbers::pi * std::min(frequency, sampleRate / 7.0) / sampleRate);
        const double damping = std::clamp(width, 0.02, 2.0);
        low_ += cutoff * band_;
        band_ += cutoff * (input - low_ - damping * band_);
        return band_ * damping;
    }

private:
    double low_ = 0;
    double band_ = 0;
};

double waveAt(std::string_view wave, double phase) {
    const double turn = phase - std::floor(phase);
    if (wave == "sine") return std::sin(circle * turn);
    if (wave == "triangle") return 4 * std::abs(turn - 0.5) - 1;
    if (wave == "square") return turn < 0.5 ? 0.6 : -0.6;
    if (wave == "saw") return 1 - 2 * turn;
    throw Error("There is no wave \"" + std::string(wave) + "\".");
}

void playSweep(const Value& voice, Samples& mix) {
    const std::string wave = voice["sweep"].toText();
    const double seconds = voice["seconds"].toReal(0.2), volume = voice["volume"].toReal(0.5);
    const double from = voice["from"].toReal(440), to = voice["to"].toReal(from);
    const double attack = voice["attack"].toReal(0.005), release = voice["release"].toReal(seconds);
    const double tremolo = voice["tremolo"].toReal(), width = voice["width"].toReal(0.5);
    const int repeats = voice["repeats"].toInt(1);
    const double every = voice["every"].toReal(seconds);

    for (int repeat = 0; repeat < repeats; ++repeat) {
        const auto begin = std::size_t((voice["at"].toReal() + repeat * every) * sampleRate);
        Noise noise;
        BandPass band;
        double phase = 0;
        for (std::size_t i = 0; i < std::size_t(seconds * sampleRate); ++i) {
            const double at = double(i) / sampleRate;
            const double frequency = from * std::pow(to / from, at / seconds);
            phase += frequency / sampleRate;
            const double tone = wave == "noise" ? band.filter(noise.next(), frequency, width) : waveAt(wave, phase);
            const double shake = tremolo > 0 ? 0.6 + 0.4 * std::sin(circle * tremolo * at) : 1;
            add(mix, begin + i, tone * shake * volume * envelope(at, attack, release, seconds));
        }
    }
}

// Late, soft copies that put the sound into a room.
void addEcho(Samples& mix, double amount) {
    if (amount <= 0) return;
    const std::size_t dry = mix.size();
    mix.resize(dry + sampleRate);
    for (const double delay : {0.0297, 0.0371, 0.0411, 0.0437}) {
        const auto step = std::size_t(delay * sampleRate);
        Samples comb(mix.size());
        for (std::size_t i = step; i < comb.size(); ++i) comb[i] = mix[i - step] * 0.3f + comb[i - step] * 0.78f;
        for (std::size_t i = 0; i < mix.size(); ++i) mix[i] += comb[i] * float(amount) * 0.5f;
    }
}

void normalize(Samples& mix, double loudness) {
    float peak = 0;
    for (const float sample : mix) peak = std::max(peak, std::abs(sample));
    if (peak == 0) return;
    for (float& sample : mix) sample *= float(loudness) / peak;
}

// The tail runs into the beginning, so that the sound repeats without a seam.
void closeLoop(Samples& mix, double seconds) {
    const auto length = std::size_t(seconds * sampleRate);
    if (length == 0) return;
    for (std::size_t i = length; i < mix.size(); ++i) mix[(i - length) % length] += mix[i];
    mix.resize(length);
}

}  // namespace

double noteFrequency(std::string_view note) {
    static constexpr int steps[] = {9, 11, 0, 2, 4, 5, 7};  // A to G, above C
    if (note.size() < 2 || note[0] < 'A' || note[0] > 'G') throw Error("\"" + std::string(note) + "\" is no note.");
    int key = steps[note[0] - 'A'];
    if (note[1] == '#') ++key;
    if (note[1] == 'b') --key;
    return 440 * std::pow(2, (key - 9) / 12.0 + (note.back() - '4'));
}

Samples Synth::play(const Value& recipe) const {
    Samples mix;
    for (const Value& voice : recipe["voices"].items()) {
        if (voice.has("sweep"))
            playSweep(voice, mix);
        else
            playNotes(voice, mix);
    }
    if (mix.empty()) throw Error("The recipe makes no sound.");
    addEcho(mix, recipe["echo"].toReal());
    closeLoop(mix, recipe["loop"].toReal());
    normalize(mix, recipe["loudness"].toReal(0.8));
    return mix;
}

void Synth::playNotes(const Value& voice, Samples& mix) const {
    const Value& instrument = instruments_[voice["instrument"].text()];
    if (!instrument.isObject()) throw Error("There is no instrument \"" + voice["instrument"].toText() + "\".");
    const double beat = 60 / voice["tempo"].toReal(120), volume = voice["volume"].toReal(0.5);
    const double stepBeats = voice["step"].toReal(1);

    double at = voice["at"].toReal();
    for (int pass = 0; pass < voice["repeats"].toInt(1); ++pass) {
        for (const std::string& token : split(voice["notes"].text(), " ")) {
            if (token.empty() || token == "|") continue;
            const std::vector<std::string> parts = split(token, ":");
            const double seconds = beat * stepBeats * (parts.size() > 1 ? Value(parts[1]).toReal(1) : 1);
            if (parts[0] != "-")
                for (const std::string& note : split(parts[0], "+"))
                    playNote(instrument, noteFrequency(note), at, seconds, volume, mix);
            at += seconds;
        }
    }
}

void Synth::playNote(const Value& instrument, double frequency, double at, double seconds, double volume,
                     Samples& mix) const {
    const double attack = instrument["attack"].toReal(0.005), release = instrument["release"].toReal(0.1);
    const double length = (instrument["held"].isTrue() ? seconds : instrument["ring"].toReal(1)) + release;
    const double vibrato = instrument["vibrato"].toReal();
    const auto begin = std::size_t(at * sampleRate);

    for (const Value& partial : instrument["partials"].items()) {
        const double pitch = frequency * partial[0].toReal(1), loud = partial[1].toReal(1), fade = partial[2].toReal();
        if (pitch > sampleRate / 2.2) continue;
        std::complex<double> swing = 1, step;  // turns once a wave, and shrinks as the partial fades
        for (std::size_t i = 0; i < std::size_t(length * sampleRate); ++i) {
            const double now = double(i) / sampleRate;
            if (i % samplesOfStep == 0) {
                const double bent = pitch * (1 + vibrato * std::sin(circle * 5.2 * now) * std::min(now * 3, 1.0));
                step = std::polar(std::exp(-fade / sampleRate), circle * bent / sampleRate);
            }
            swing = {swing.real() * step.real() - swing.imag() * step.imag(),
                     swing.real() * step.imag() + swing.imag() * step.real()};
            add(mix, begin + i, swing.imag() * loud * volume * envelope(now, attack, release, length));
        }
    }
}

}  // namespace fern::packer
