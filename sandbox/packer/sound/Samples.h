/*
 * Defines the stereo samples that the sound code passes around, with their rate, the limit of what
 * is audible and the highest absolute value on either side.
 */
#pragma once

#include <algorithm>
#include <array>
#include <cmath>
#include <vector>

namespace fern::packer {

constexpr int sampleRate = 32000;
constexpr float silence = 0.002f;    // nobody hears what stays below
using Sides = std::array<float, 2>;  // left and right
using Samples = std::vector<Sides>;

inline float peakOf(const Sides& sides) { return std::max(std::abs(sides[0]), std::abs(sides[1])); }
// An empty sound has a peak of 0.
inline float peakOf(const Samples& samples) {
    float peak = 0;
    for (const Sides& sides : samples) peak = std::max(peak, peakOf(sides));
    return peak;
}

}  // namespace fern::packer
