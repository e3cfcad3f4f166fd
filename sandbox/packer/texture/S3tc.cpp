#include <algorithm>
#include <array>
#include <cmath>
#include <cstring>

#include "sandbox/packer/texture/Block.h"

// S3TC: 8 bytes of alpha between two ends, and 8 bytes of colour between two ends.
namespace fern::packer {
namespace {

// --- Alpha: the ends are the extremes, six steps lie between them.

struct AlphaScale {
    explicit AlphaScale(const Block& block) {
        const auto [least, most] = std::ranges::minmax_element(block.alphas);
        low = *least, high = *most;
    }

    float at(int step) const { return (high * float(7 - step) + low * float(step)) / 7; }
    int nearest(float alpha) const {
        return high == low ? 0 : std::clamp(int((high - alpha) * 7 / (high - low) + 0.5f), 0, 7);
    }

    float low, high;
};

// --- Colour: two ends in 16 bits each, and two steps between them.

int pack565(const Vector& c) {
    auto part = [](float value, int most) { return std::clamp(int(value * float(most) / 255 + 0.5f), 0, most); };
    return part(c[0], 31) << 11 | part(c[1], 63) << 5 | part(c[2], 31);
}

Vector unpack565(int c) {
    const int r = c >> 11, g = c >> 5 & 63, b = c & 31;
    return {float(r << 3 | r >> 2), float(g << 2 | g >> 4), float(b << 3 | b >> 2)};
}

struct Fit {
    int first = 0, second = 0;
    std::array<int, 16> steps{};       // 0 at the first end, 3 at the second
    std::array<int, 16> alphaSteps{};  // 0 at the highest, 7 at the lowest
    float error = 1e30f;
};

// Four shades are few for an edge that fades out, so alpha makes up for them.
Fit fit(const Block& block, const AlphaScale& alphas, int first, int second) {
    Fit result{first, second};
    const Vector a = unpack565(first), b = unpack565(second);
    result.error = 0;
    for (int i = 0; i < 16; ++i) {
        float best = 1e30f;
        for (int s = 0; s < 4; ++s) {
            float off = 0, along = 0;  // from the colour; towards what lies behind
            for (int c = 0; c < 3; ++c) {
                const float d = (a[c] * float(3 - s) + b[c] * float(s)) / 3 - block.colours[i][c];
                off += d * d, along += d * behind[c];
            }
            const int step = alphas.nearest(block.alphas[i] + along / behindWeight);
            const float cover = alphas.at(step) - block.alphas[i];
            const float seen = off - 2 * cover * along + cover * cover * behindWeight;
            if (seen < best) best = seen, result.steps[i] = s, result.alphaSteps[i] = step;
        }
        result.error += best;
    }
    return result;
}

void principalEnds(const Block& block, Vector& from, Vector& to) {
    const Vector mean = block.meanColour(), axis = block.principalAxis();
    float low = 1e30f, high = -1e30f;
    for (auto& colour : block.colours) {
        float along = 0;
        for (int c = 0; c < 3; ++c) along += (colour[c] - mean[c]) * axis[c];
        low = std::min(low, along), high = std::max(high, along);
    }
    for (int c = 0; c < 3; ++c) from[c] = mean[c] + axis[c] * high, to[c] = mean[c] + axis[c] * low;
}

// The ends that suit the steps best (least squares).
bool improvedEnds(const Block& block, const Fit& known, Vector& from, Vector& to) {
    float aa = 0, ab = 0, bb = 0;
    Vector ax{}, bx{};
    for (int i = 0; i < 16; ++i) {
        const float b = float(known.steps[i]) / 3, a = 1 - b;
        aa += a * a, ab += a * b, bb += b * b;
        for (int c = 0; c < 3; ++c) ax[c] += a * block.colours[i][c], bx[c] += b * block.colours[i][c];
    }
    const float determinant = aa * bb - ab * ab;
    if (std::abs(determinant) < 1e-5f) return false;
    for (int c = 0; c < 3; ++c) {
        from[c] = (ax[c] * bb - bx[c] * ab) / determinant;
        to[c] = (bx[c] * aa - ax[c] * ab) / determinant;
    }
    return true;
}

// Ends a step beside the nearest ones may have a better shade between them. Broad, even surfaces need that.
void tryNeighbours(const Block& block, const AlphaScale& alphas, Fit& best) {
    constexpr float unseen = 16 * 3;
    for (const int channel : {31 << 11, 63 << 5, 31}) {
        const int step = channel & -channel;
        for (const int change : {step, -step})
            for (const bool isFirst : {true, false}) {
                const int end = isFirst ? best.first : best.second, moved = end + change;
                if (best.error < unseen) return;
                if (((moved ^ end) & ~channel) != 0) continue;
                const Fit next = fit(block, alphas, isFirst ? moved : best.first, isFirst ? best.second : moved);
                if (next.error < best.error) best = next;
            }
    }
}

Fit bestFit(const Block& block, const AlphaScale& alphas) {
    Vector from, to;
    principalEnds(block, from, to);
    Fit best = fit(block, alphas, pack565(from), pack565(to));
    for (int turn = 0; turn < 4 && improvedEnds(block, best, from, to); ++turn) {
        const Fit next = fit(block, alphas, pack565(from), pack565(to));
        if (next.error >= best.error) break;
        best = next;
    }
    tryNeighbours(block, alphas, best);
    return best;
}

}  // namespace

void writeS3tc(const Block& block, std::uint8_t* out) {
    static constexpr std::uint64_t alphaCodes[] = {0, 2, 3, 4, 5, 6, 7, 1}, colourCodes[] = {0, 2, 3, 1};
    const AlphaScale alphas(block);
    const Fit best = bestFit(block, alphas);
    std::uint64_t alphaBits = 0, colourBits = 0;
    for (int i = 0; i < 16; ++i) {
        alphaBits |= alphaCodes[best.alphaSteps[i]] << (3 * i);
        colourBits |= colourCodes[best.steps[i]] << (2 * i);
    }
    const std::uint64_t halves[] = {
        std::uint64_t(alphas.high) | std::uint64_t(alphas.low) << 8 | alphaBits << 16,
        std::uint64_t(best.first) | std::uint64_t(best.second) << 16 | colourBits << 32,
    };
    std::memcpy(out, halves, sizeof halves);
}

}  // namespace fern::packer
