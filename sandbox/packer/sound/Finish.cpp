/*
 * Shapes a finished mix in place: denser strokes, echo, loops, loudness, peaks and ends. The steps
 * depend on levels, so their order matters: press() makes the level relative to the loudest
 * sample, setLoudness() sets it anew, and holdPeaks() and trimEnd() compare with fixed limits.
 * addEcho() lengthens the mix, and closeLoop() can fold such a tail back into the beginning.
 */
#include "sandbox/packer/sound/Finish.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <numeric>

#include "sandbox/packer/sound/Loudness.h"

namespace fern::packer {

namespace {

void scale(Sides& sides, float factor) {
    for (float& side : sides) side *= factor;
}

// What a wall throws back again and again; it swallows what is high.
void addWall(const Samples& mix, std::size_t side, std::size_t step, std::vector<float>& room) {
    std::vector<float> thrown(mix.size());
    float dull = 0;
    for (std::size_t i = step; i < mix.size(); ++i) {
        // Each round trip loses some of its high part and a fifth of its strength, so the echo
        // dies away.
        dull += 0.6f * (thrown[i - step] - dull);
        thrown[i] = mix[i - step][side] * 0.3f + dull * 0.8f;
        room[i] += thrown[i];
    }
}

// Spreads what would rattle.
std::vector<float> blur(const std::vector<float>& room, std::size_t step) {
    std::vector<float> blurred(room.size());
    // An all-pass: it smears the sound in time but keeps the balance of its frequencies.
    for (std::size_t i = step; i < room.size(); ++i)
        blurred[i] = room[i - step] - 0.6f * room[i] + 0.6f * blurred[i - step];
    return blurred;
}

}  // namespace

void press(Samples& mix, double amount) {
    const float peak = peakOf(mix);
    // Silence has to leave here, as the peak is divided by below. With an amount of 2 the loudest
    // sample ends at tanh(2) = 0.96, whatever it was before.
    if (amount <= 0 || peak == 0) return;
    for (Sides& sides : mix)
        for (float& side : sides) side = std::tanh(float(amount) * side / peak);
}

void addEcho(Samples& mix, double amount) {
    if (amount <= 0) return;
    constexpr double apart = 0.0011;  // the two sides of a room are not alike
    // Room for the echo to fade after the last sound.
    mix.resize(mix.size() + std::size_t(1.5 * sampleRate));
    for (const std::size_t side : {0, 1}) {
        std::vector<float> room(mix.size());
        for (const double delay : {0.0297, 0.0371, 0.0411, 0.0437})
            addWall(mix, side, std::size_t((delay + apart * double(side)) * sampleRate), room);
        for (const double delay : {0.0051, 0.0017}) room = blur(room, std::size_t(delay * sampleRate));
        for (std::size_t i = 0; i < mix.size(); ++i) mix[i][side] += room[i] * float(amount) * 0.5f;
    }
}

void closeLoop(Samples& mix, double seconds) {
    const auto length = std::size_t(seconds * sampleRate);
    // A tail longer than the loop wraps around several times. The length must be at least one
    // sample; a shorter mix is filled up with silence.
    for (std::size_t i = length; i < mix.size(); ++i)
        for (const std::size_t side : {0, 1}) mix[i % length][side] += mix[i][side];
    mix.resize(length);
}

void setLoudness(Samples& mix, double loudness) {
    // From -26 to -20 LUFS is 6 dB, a factor of about 2.
    const auto factor = float(std::pow(10, (loudness - loudnessOf(mix)) / 20));
    for (Sides& sides : mix) scale(sides, factor);
}

void holdPeaks(Samples& mix) {
    const float highest = mix.size() < 2 * sampleRate ? 0.2f : 0.33f;  // in a long sound several strokes coincide
    constexpr std::size_t moment = sampleRate / 100;                   // on both sides of a peak
    std::vector<float> factors(mix.size() + 2 * moment, 1);
    for (std::size_t i = 0; i < mix.size(); ++i) {
        const float peak = peakOf(mix[i]);
        if (peak <= highest) continue;
        // Sample i later takes the mean of factors i to i + 640, and a peak lowers all of these.
        // At 0.66 in a long sound each is at most 0.5, so the mean is too.
        for (std::size_t near = i; near <= i + 2 * moment; ++near)
            factors[near] = std::min(factors[near], highest / peak);
    }
    // The mean of those around comes and goes gently, and is nowhere too high.
    double sum = std::accumulate(factors.begin(), factors.begin() + 2 * moment, 0.0);
    for (std::size_t i = 0; i < mix.size(); ++i) {
        sum += factors[i + 2 * moment];
        scale(mix[i], float(sum / (2 * moment + 1)));
        sum -= factors[i];
    }
}

void trimEnd(Samples& mix) {
    while (!mix.empty() && peakOf(mix.back()) < silence) mix.pop_back();
    const std::size_t last = std::min<std::size_t>(mix.size(), sampleRate / 100);
    // Fades the last 10 milliseconds, so that the cut does not click.
    for (std::size_t i = 0; i < last; ++i) scale(mix[mix.size() - 1 - i], float(i) / float(last));
}

void fadeEnds(Samples& mix, double seconds) {
    const auto length = std::min(std::size_t(seconds * sampleRate), mix.size() / 2);
    for (std::size_t i = 0; i < length; ++i) {
        // Sine and cosine squared add up to 1, which keeps the power of two overlapping passes
        // even.
        const auto share = float(std::sin(std::numbers::pi / 2 * double(i) / double(length)));
        scale(mix[i], share);
        scale(mix[mix.size() - 1 - i], share);
    }
}

}  // namespace fern::packer
