/*
 * Measures loudness and the share of high frequencies from the power that remains after filtering.
 * powerOf() runs both channels through two filters and adds up their power in equal parts;
 * loudnessOf() joins these parts into overlapping blocks, while shareAbove() takes the whole sound
 * as one part and compares filtered with unfiltered power.
 */
#include "sandbox/packer/sound/Loudness.h"

#include <numbers>

namespace fern::packer {

namespace {

class Filter {
public:
    Filter(double b0, double b1, double b2, double a1, double a2) : b0_(b0), b1_(b1), b2_(b2), a1_(a1), a2_(a2) {}

    // Carries two values from sample to sample, so a filter serves one channel and needs the
    // samples in order.
    double next(double input) {
        const double output = b0_ * input + first_;
        first_ = b1_ * input - a1_ * output + second_;
        second_ = b2_ * input - a2_ * output;
        return output;
    }

private:
    double b0_, b1_, b2_, a1_, a2_;
    double first_ = 0, second_ = 0;
};

Filter highPass(double frequency, double q) {
    // The tangent makes up for the warping of frequencies in a digital filter; the frequency must
    // stay below half the sample rate.
    const double k = std::tan(std::numbers::pi * frequency / sampleRate), whole = 1 + k / q + k * k;
    return {1 / whole, -2 / whole, 1 / whole, 2 * (k * k - 1) / whole, (1 - k / q + k * k) / whole};
}

// The head in front of the ears lifts what is high.
Filter head() {
    const double k = std::tan(std::numbers::pi * 1681.9745 / sampleRate), q = 0.70717524;
    const double high = 1.5848647, band = 1.2587209, whole = 1 + k / q + k * k;
    return {(high + band * k / q + k * k) / whole, 2 * (k * k - high) / whole, (high - band * k / q + k * k) / whole,
            2 * (k * k - 1) / whole, (1 - k / q + k * k) / whole};
}

// The power that is left after two filters, in equal parts of the sound.
std::vector<double> powerOf(const Samples& samples, std::size_t part, const Filter& first, const Filter& second) {
    // Rounded up: a last, incomplete part counts as if silence filled it.
    std::vector<double> powers((samples.size() + part - 1) / part);
    for (const std::size_t side : {0, 1}) {
        // Fresh copies, so that nothing of the left channel rings on in the right.
        Filter one = first, other = second;
        for (std::size_t i = 0; i < samples.size(); ++i) {
            const double left = other.next(one.next(samples[i][side]));
            powers[i / part] += left * left / double(part);
        }
    }
    return powers;
}

// The lower bound keeps silence finite, at about -120.7.
double toLufs(double power) { return -0.691 + 10 * std::log10(std::max(power, 1e-12)); }

double meanAbove(const std::vector<double>& powers, double lowest) {
    double sum = 0, count = 0;
    for (const double power : powers) {
        if (toLufs(power) <= lowest) continue;
        sum += power;
        ++count;
    }
    return toLufs(count > 0 ? sum / count : 0);
}

}  // namespace

double loudnessOf(const Samples& samples) {
    constexpr std::size_t tenth = sampleRate / 10, longestEffect = 10 * sampleRate;
    std::vector<double> tenths = powerOf(samples, tenth, head(), highPass(38.135471, 0.50032704));
    // At least one block, also for a sound shorter than 0.4 seconds.
    tenths.resize(std::max<std::size_t>(tenths.size(), 4));
    std::vector<double> blocks;
    for (std::size_t i = 3; i < tenths.size(); ++i)
        blocks.push_back((tenths[i - 3] + tenths[i - 2] + tenths[i - 1] + tenths[i]) / 4);
    if (samples.size() < longestEffect) return toLufs(std::ranges::max(blocks));
    // The first mean leaves out what is at or below -70. If it is -20, the second counts only
    // blocks above -30.
    return meanAbove(blocks, std::max(meanAbove(blocks, -70) - 10, -70.0));  // what is 10 below the mean is silence
}

double shareAbove(const Samples& samples, double frequency) {
    if (samples.empty()) return 0;
    // Together these two make a Butterworth filter of fourth order.
    const Filter open(1, 0, 0, 0, 0), first = highPass(frequency, 0.5412), second = highPass(frequency, 1.3066);
    const double all = powerOf(samples, samples.size(), open, open)[0];
    return all > 0 ? powerOf(samples, samples.size(), first, second)[0] / all : 0;
}

}  // namespace fern::packer
