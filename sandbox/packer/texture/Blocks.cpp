#include <algorithm>
#include <array>
#include <cmath>
#include <cstring>

#include "sandbox/packer/Parallel.h"
#include "sandbox/packer/texture/Texture.h"

// Blocks of 4 x 4 texels: 8 bytes of alpha between two ends, and 8 bytes of colour between two ends.
namespace fern::packer {
namespace {

using Vector = std::array<float, 3>;

struct Block {
    std::array<Vector, 16> colours;
    std::array<int, 16> alphas;
};

Block readBlock(const Picture& picture, int x0, int y0) {
    Block block{};
    for (int i = 0; i < 16; ++i) {
        const int x = std::min(x0 + i % 4, picture.width - 1), y = std::min(y0 + i / 4, picture.height - 1);
        const auto texel = picture.at(x, y);
        block.colours[i] = {float(texel & 255), float(texel >> 8 & 255), float(texel >> 16 & 255)};
        block.alphas[i] = int(texel >> 24);
    }
    return block;
}

// --- Alpha: the ends are the extremes, six steps lie between them.

void writeAlpha(const Block& block, std::uint8_t* out) {
    const auto [low, high] = std::minmax_element(block.alphas.begin(), block.alphas.end());
    out[0] = std::uint8_t(*high);
    out[1] = std::uint8_t(*low);
    std::uint64_t codes = 0;
    if (*high != *low) {
        for (int i = 0; i < 16; ++i) {
            const int step = ((*high - block.alphas[i]) * 7 + (*high - *low) / 2) / (*high - *low);
            const int code = step == 0 ? 0 : step == 7 ? 1 : step + 1;
            codes |= std::uint64_t(code) << (3 * i);
        }
    }
    for (int i = 0; i < 6; ++i) out[2 + i] = std::uint8_t(codes >> (8 * i));
}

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
    std::array<int, 16> steps{};  // 0 at the first end, 3 at the second
    float error = 1e30f;
};

Fit fit(const Block& block, const Vector& from, const Vector& to) {
    Fit result;
    result.first = pack565(from);
    result.second = pack565(to);
    const Vector a = unpack565(result.first), b = unpack565(result.second);
    std::array<Vector, 4> shades;
    for (int s = 0; s < 4; ++s) {
        for (int c = 0; c < 3; ++c) shades[s][c] = (a[c] * float(3 - s) + b[c] * float(s)) / 3;
    }
    result.error = 0;
    for (int i = 0; i < 16; ++i) {
        float best = 1e30f;
        for (int s = 0; s < 4; ++s) {
            float distance = 0;
            for (int c = 0; c < 3; ++c) {
                const float d = shades[s][c] - block.colours[i][c];
                distance += d * d;
            }
            if (distance < best) best = distance, result.steps[i] = s;
        }
        result.error += best;
    }
    return result;
}

// The direction in which the colours differ most.
void principalEnds(const Block& block, Vector& from, Vector& to) {
    Vector mean{};
    for (auto& colour : block.colours) {
        for (int c = 0; c < 3; ++c) mean[c] += colour[c] / 16;
    }
    float spread[3][3] = {};
    for (auto& colour : block.colours) {
        for (int r = 0; r < 3; ++r) {
            for (int c = 0; c < 3; ++c) spread[r][c] += (colour[r] - mean[r]) * (colour[c] - mean[c]);
        }
    }
    Vector axis{1, 1.1f, 0.9f};
    for (int turn = 0; turn < 6; ++turn) {
        Vector next{};
        for (int r = 0; r < 3; ++r) {
            for (int c = 0; c < 3; ++c) next[r] += spread[r][c] * axis[c];
        }
        const float length = std::sqrt(next[0] * next[0] + next[1] * next[1] + next[2] * next[2]);
        if (length < 1e-6f) break;
        for (int c = 0; c < 3; ++c) axis[c] = next[c] / length;
    }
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

void writeColour(const Block& block, std::uint8_t* out) {
    Vector from, to;
    principalEnds(block, from, to);
    Fit best = fit(block, from, to);
    for (int turn = 0; turn < 4 && improvedEnds(block, best, from, to); ++turn) {
        const Fit next = fit(block, from, to);
        if (next.error >= best.error) break;
        best = next;
    }
    static constexpr int codes[] = {0, 2, 3, 1};
    std::uint32_t bits = 0;
    for (int i = 0; i < 16; ++i) bits |= std::uint32_t(codes[best.steps[i]]) << (2 * i);
    const std::uint16_t ends[] = {std::uint16_t(best.first), std::uint16_t(best.second)};
    std::memcpy(out, ends, 4);
    std::memcpy(out + 4, &bits, 4);
}

}  // namespace

std::vector<std::uint8_t> compressBlocks(const Picture& picture) {
    const int columns = (picture.width + 3) / 4, rows = (picture.height + 3) / 4;
    std::vector<std::uint8_t> bytes(std::size_t(columns) * rows * 16);
    inParallel(std::size_t(rows), [&](std::size_t row) {
        for (int column = 0; column < columns; ++column) {
            const Block block = readBlock(picture, column * 4, int(row) * 4);
            auto out = bytes.data() + (row * columns + column) * 16;
            writeAlpha(block, out);
            writeColour(block, out + 8);
        }
    });
    return bytes;
}

}  // namespace fern::packer
