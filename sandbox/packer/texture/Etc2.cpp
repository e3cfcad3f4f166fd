/*
 * Compresses one block by trying codings and keeping the one with the least squared error. Each
 * attempt is a Coded that holds its error, its finished bits and the colours a device would show.
 * Colour comes first: a plane, then halves, then two free colours, where the later ones are tried
 * only while the error is still visible. Alpha is coded after that, because it is adjusted to the
 * colours really shown. The bits are gathered in one 64-bit number and written with the highest
 * byte first.
 */
#include <algorithm>
#include <array>
#include <climits>
#include <cmath>
#include <span>

#include "sandbox/packer/texture/Block.h"

// ETC2: 8 bytes of alpha, and 8 bytes of colour in whichever of five modes comes closest. Texels are counted down the
// columns.
namespace fern::packer {
namespace {

using Rgb = std::array<int, 3>;
using Texels = std::array<Rgb, 16>;
using Paints = std::array<Rgb, 4>;
using Places = std::span<const std::uint8_t>;

constexpr std::array<std::uint8_t, 16> everywhere = {0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15};

struct Coded {
    // The largest error stands for no result, so any real attempt replaces it. On a tie the
    // earlier one stays.
    int error = INT_MAX;
    std::uint64_t bits = 0;
    Texels shown{};

    void offer(const Coded& other) {
        if (other.error < error) *this = other;
    }
};

// A number in the bits of a block from this one on.
std::uint64_t at(int lowestBit, int value) { return std::uint64_t(value) << lowestBit; }

// A shade in a few bits, and back.
int narrow(float shade, int bits) {
    // The nearest code of so many bits: 140 in 5 bits is 17.
    const int most = (1 << bits) - 1;
    return std::clamp(int(shade * float(most) / 255 + 0.5f), 0, most);
}
// Repeats the upper bits below, so that the highest code gives 255: 17 in 5 bits becomes 136 | 4 =
// 140. Works from 4 bits up.
int widen(int code, int bits) { return code << (8 - bits) | code >> (2 * bits - 8); }

Rgb narrow(const Vector& colour, int bits) {
    return {narrow(colour[0], bits), narrow(colour[1], bits), narrow(colour[2], bits)};
}

// What a code shows, so much lighter.
Rgb shown(const Rgb& code, int bits, int light) {
    auto shade = [&](int c) { return std::clamp(widen(code[c], bits) + light, 0, 255); };
    return {shade(0), shade(1), shade(2)};
}

// --- Texels that choose between four paints

struct Choice {
    int error = INT_MAX;
    std::array<std::uint8_t, 16> paints{};
    Texels shown{};

    // With the bits that say what the paints are.
    Coded coded(std::uint64_t bits) const {
        // The two bits of a paint lie apart, the upper one 16 places higher: paint 2 at texel 3
        // sets bit 19 and leaves bit 3 clear.
        for (int i = 0; i < 16; ++i) bits |= at(16 + i, paints[i] >> 1) | at(i, paints[i] & 1);
        return {error, bits, shown};
    }
};

// Looks only at the given places. The others keep paint 0 and black in the result, and the caller
// has to fill them in.
Choice choose(const Texels& texels, Places places, const Paints& paints) {
    Choice choice{0};
    for (const int i : places) {
        int least = INT_MAX;
        for (int p = 0; p < 4; ++p) {
            const int r = texels[i][0] - paints[p][0], g = texels[i][1] - paints[p][1], b = texels[i][2] - paints[p][2];
            const int error = r * r + g * g + b * b;
            if (error < least) least = error, choice.paints[i] = std::uint8_t(p);
        }
        choice.error += least;
        choice.shown[i] = paints[choice.paints[i]];
    }
    return choice;
}

// Four paints of one or two colours, each so much lighter than its colour.
struct Palette {
    std::array<int, 4> colours, lights;
};

struct Fit {
    std::array<Rgb, 2> codes{};
    Choice choice{};
    int table = 0;
};

// Begins with these colours, and moves each to where the texels that chose it want it.
Fit fit(const Texels& texels, Places places, const Palette& palette, int bits, std::array<Rgb, 2> codes) {
    constexpr int turns = 4;
    Fit best;
    for (int turn = 0; turn < turns; ++turn) {
        Paints paints;
        for (int p = 0; p < 4; ++p) paints[p] = shown(codes[palette.colours[p]], bits, palette.lights[p]);
        const Choice choice = choose(texels, places, paints);
        // Rounding to few bits can make a turn worse, so it stops at the first that gains nothing
        // and keeps the one before.
        if (choice.error >= best.choice.error) break;
        best = {codes, choice};

        std::array<Vector, 2> sums{};
        std::array<float, 2> counts{};
        for (const int i : places) {
            const int paint = choice.paints[i], colour = palette.colours[paint];
            // Takes the light off again: a texel of 100 that chose a paint 17 lighter asks for a
            // colour of 83.
            for (int c = 0; c < 3; ++c) sums[colour][c] += float(texels[i][c] - palette.lights[paint]);
            ++counts[colour];
        }
        for (int k = 0; k < 2; ++k)
            if (counts[k] > 0)
                codes[k] = narrow({sums[k][0] / counts[k], sums[k][1] / counts[k], sums[k][2] / counts[k]}, bits);
    }
    return best;
}

Vector mean(const Texels& texels, Places places) {
    Vector mean{};
    for (const int i : places)
        for (int c = 0; c < 3; ++c) mean[c] += float(texels[i][c]) / float(places.size());
    return mean;
}

// --- Halves, each with one colour in four steps of light

constexpr std::uint8_t halves[2][2][8] = {
    {{0, 1, 2, 3, 4, 5, 6, 7}, {8, 9, 10, 11, 12, 13, 14, 15}},   // side by side
    {{0, 1, 4, 5, 8, 9, 12, 13}, {2, 3, 6, 7, 10, 11, 14, 15}}};  // one on the other
constexpr std::array<int, 4> lights[] = {{2, 8, -2, -8},       {5, 17, -5, -17},    {9, 29, -9, -29},
                                         {13, 42, -13, -42},   {18, 60, -18, -60},  {24, 80, -24, -80},
                                         {33, 106, -33, -106}, {47, 183, -47, -183}};

Fit fitHalf(const Texels& texels, Places places, int bits) {
    // All four paints use the first colour here. The second one is never chosen, so its code stays
    // unused.
    const Rgb first = narrow(mean(texels, places), bits);
    Fit best;
    for (int table = 0; table < 8; ++table) {
        Fit next = fit(texels, places, {{}, lights[table]}, bits, {first});
        next.table = table;
        if (next.choice.error < best.choice.error) best = next;
    }
    return best;
}

// The second colour is a small step away from the first, or both have fewer bits.
Coded codeHalves(const Texels& texels, int isStacked) {
    const auto& places = halves[isStacked];
    // Five bits are tried first, as they are finer, but they are taken only if the second colour
    // is near enough in every channel. Four bits hold any pair.
    for (const int bits : {5, 4}) {
        const Fit first = fitHalf(texels, places[0], bits), second = fitHalf(texels, places[1], bits);
        Choice choice = first.choice;
        choice.error += second.choice.error;
        for (const int i : places[1]) {
            choice.paints[i] = second.choice.paints[i];
            choice.shown[i] = second.choice.shown[i];
        }

        std::uint64_t colours = 0;
        bool isNear = true;
        for (int c = 0; c < 3; ++c) {
            const int a = first.codes[0][c], b = second.codes[0][c], shift = 56 - 8 * c;
            isNear &= b - a >= -4 && b - a <= 3;
            // With 5 bits the step takes three bits in two's complement, so -1 is stored as 7. As
            // the second colour itself lies within 0 to 31, a device does not mistake the block
            // for one of the hidden modes.
            colours |= bits == 5 ? at(shift + 3, a) | at(shift, (b - a) & 7) : at(shift + 4, a) | at(shift, b);
        }
        if (bits == 5 && !isNear) continue;
        return choice.coded(colours | at(37, first.table) | at(34, second.table) | at(33, bits == 5) |
                            at(32, isStacked));
    }
    return {};
}

// --- Two colours anywhere in the block, with a distance in light

constexpr int distances[] = {3, 6, 11, 16, 23, 32, 41, 64};

// Such a mode hides behind a second colour out of range: these two numbers take it above, or else below.
std::uint64_t outOfRange(int high, int low, int lowestBit) {
    // The free bits join a 5-bit colour and a signed 3-bit step. With 2 and 3 they give 28 + 2 =
    // 30 and a step of 3, which makes 33, above 31. With 1 and 1 they give 1 and a step of 1 - 4 =
    // -3, which makes -2.
    return high + low >= 4 ? at(lowestBit + 5, 7) : at(lowestBit + 2, 1);
}

// One colour alone, and another one with its lighter and darker shade.
Coded codeSingle(const Fit& fit) {
    const auto& [a, b] = fit.codes;
    // Red is the channel out of range, which marks this mode. Its four bits are split in two
    // around the bit that may be needed for that.
    return fit.choice.coded(outOfRange(a[0] >> 2, a[0] & 3, 56) | at(59, a[0] >> 2) | at(56, a[0] & 3) | at(52, a[1]) |
                            at(48, a[2]) | at(44, b[0]) | at(40, b[1]) | at(36, b[2]) | at(34, fit.table >> 1) |
                            at(33, 1) | at(32, fit.table & 1));
}

// A lighter and a darker shade of each. Which colour comes first is the last bit of the distance.
Coded codePair(Fit fit) {
    auto& [a, b] = fit.codes;
    if (a == b) return {};
    // A device reads the last bit of the distance from whether the first colour is the greater
    // one. Table 3 is odd, so it needs a > b. If the order is wrong, the colours change places,
    // and paints 0 and 1 change with 2 and 3, which leaves the picture as it was.
    if ((a > b) != bool(fit.table & 1)) {
        std::swap(a, b);
        for (auto& paint : fit.choice.paints) paint ^= 2;
    }
    const int green = (a[1] & 1) << 1 | a[2] >> 3, blue = a[2] & 7;
    // Green is out of range here, and red must not be, since it is looked at first. Bit 63 repeats
    // the sign of the red step: a negative step then starts from 16 or more, a positive one from
    // 15 or less, and both stay within 0 to 31.
    return fit.choice.coded(outOfRange(green, blue >> 1, 48) | at(63, a[1] >> 3) | at(59, a[0]) | at(56, a[1] >> 1) |
                            at(51, green) | at(47, blue) | at(43, b[0]) | at(39, b[1]) | at(35, b[2]) |
                            at(34, fit.table >> 2) | at(33, 1) | at(32, fit.table >> 1 & 1));
}

Coded codeTwoColours(const Texels& texels, const Vector& axis) {
    auto order = everywhere;
    // Sorted along the axis, the texels fall into two groups at a split. The five splits also
    // catch small groups, such as two odd texels among sixteen.
    std::ranges::sort(order, {}, [&](int i) {
        return float(texels[i][0]) * axis[0] + float(texels[i][1]) * axis[1] + float(texels[i][2]) * axis[2];
    });
    Coded best;
    for (const int split : {2, 5, 8, 11, 14}) {
        const Places all = order;
        const Rgb low = narrow(mean(texels, all.first(split)), 4), high = narrow(mean(texels, all.subspan(split)), 4);
        for (int table = 0; table < 8; ++table) {
            const int far = distances[table];
            auto fitted = [&](const Palette& palette, const Rgb& a, const Rgb& b) {
                Fit result = fit(texels, everywhere, palette, 4, {a, b});
                result.table = table;
                return result;
            };
            const Palette single = {{0, 1, 1, 1}, {0, far, 0, -far}}, pair = {{0, 0, 1, 1}, {far, -far, far, -far}};
            // Tried both ways round, since only one of the two colours gets a lighter and a darker
            // shade.
            best.offer(codeSingle(fitted(single, low, high)));
            best.offer(codeSingle(fitted(single, high, low)));
            best.offer(codePair(fitted(pair, low, high)));
        }
    }
    return best;
}

// --- A plane of colour

// Of one channel: its values at the first texel, and beyond the last one to the right and below.
struct Plane {
    std::array<int, 3> code{};
    int error = INT_MAX;
    std::array<int, 16> shades{};
};

Plane layPlane(const Texels& texels, int channel, const std::array<int, 3>& code, int bits) {
    const int o = widen(code[0], bits), h = widen(code[1], bits), v = widen(code[2], bits);
    Plane plane{code, 0};
    for (int i = 0; i < 16; ++i) {
        // Goes in quarters from the first value to the outer ones, and the 2 rounds. With 40 at
        // the corner, 80 to the right and 40 below, the second column gets (40 + 160 + 2) >> 2 =
        // 50.
        plane.shades[i] = std::clamp((i / 4 * (h - o) + i % 4 * (v - o) + 4 * o + 2) >> 2, 0, 255);
        const int off = plane.shades[i] - texels[i][channel];
        plane.error += off * off;
    }
    return plane;
}

Plane fitPlane(const Texels& texels, int channel) {
    // Green has one bit more than red and blue.
    const int bits = channel == 1 ? 7 : 6;
    float mean = 0, across = 0, down = 0;
    for (int i = 0; i < 16; ++i) {
        const float value = float(texels[i][channel]);
        // The slopes of the best plane by least squares; 20 is the sum of the squared distances
        // from the middle over all texels. Values of 0, 10, 20, 30 across give a mean of 15 and a
        // slope of 10.
        mean += value / 16, across += value * (float(i / 4) - 1.5f) / 20, down += value * (float(i % 4) - 1.5f) / 20;
    }
    // The middle lies 1.5 texels from the corner each way, so the example gives a corner of 0 and
    // an outer value of 40.
    const float corner = mean - 1.5f * (across + down);
    Plane best =
        layPlane(texels, channel,
                 {narrow(corner, bits), narrow(corner + 4 * across, bits), narrow(corner + 4 * down, bits)}, bits);
    for (int place = 0; place < 3; ++place)
        for (const int change : {-1, 1}) {
            auto code = best.code;
            // Rounding each code by itself need not give the least error together, so each is also
            // tried one lower and one higher, starting from the best so far.
            code[place] = std::clamp(code[place] + change, 0, (1 << bits) - 1);
            const Plane next = layPlane(texels, channel, code, bits);
            if (next.error < best.error) best = next;
        }
    return best;
}

Coded codePlane(const Texels& texels) {
    const Plane red = fitPlane(texels, 0), green = fitPlane(texels, 1), blue = fitPlane(texels, 2);
    const auto [ro, rh, rv] = red.code;
    const auto [go, gh, gv] = green.code;
    const auto [bo, bh, bv] = blue.code;
    Coded coded{red.error + green.error + blue.error,
                at(63, ro >> 1 & 1) | at(57, ro) | at(56, go >> 6) | at(55, go >> 1 & 1) | at(49, go & 63) |
                    at(48, bo >> 5) | at(43, bo >> 3 & 3) | at(39, bo & 7) | at(34, rh >> 1) | at(33, 1) |
                    at(32, rh & 1) | at(25, gh) | at(19, bh) | at(13, rv) | at(6, gv) | at(0, bv) |
                    outOfRange(bo >> 3 & 3, bo >> 1 & 3, 40)};
    for (int i = 0; i < 16; ++i) coded.shown[i] = {red.shades[i], green.shades[i], blue.shades[i]};
    return coded;
}

Coded codeColours(const Block& block, const Texels& texels) {
    // The error of a block that is off by 2, squared, in each of its 48 values. Below it, no
    // further mode is tried.
    constexpr int unseen = 16 * 3 * 2;
    Coded best = codePlane(texels);
    for (const int isStacked : {0, 1})
        if (best.error > unseen) best.offer(codeHalves(texels, isStacked));
    if (best.error > 2 * unseen) best.offer(codeTwoColours(texels, block.principalAxis()));
    return best;
}

// --- Alpha: eight steps around a middle, stretched by a factor

constexpr int alphaSteps[16][8] = {
    {-3, -6, -9, -15, 2, 5, 8, 14}, {-3, -7, -10, -13, 2, 6, 9, 12}, {-2, -5, -8, -13, 1, 4, 7, 12},
    {-2, -4, -6, -13, 1, 3, 5, 12}, {-3, -6, -8, -12, 2, 5, 7, 11},  {-3, -7, -9, -11, 2, 6, 8, 10},
    {-4, -7, -8, -11, 3, 6, 7, 10}, {-3, -5, -8, -11, 2, 4, 7, 10},  {-2, -6, -8, -10, 1, 5, 7, 9},
    {-2, -5, -8, -10, 1, 4, 7, 9},  {-2, -4, -8, -10, 1, 3, 7, 9},   {-2, -5, -7, -10, 1, 4, 6, 9},
    {-3, -4, -7, -10, 2, 3, 6, 9},  {-1, -2, -3, -10, 0, 1, 2, 9},   {-4, -6, -8, -9, 3, 5, 7, 8},
    {-3, -5, -7, -9, 2, 4, 6, 8}};

Coded codeAlphas(const std::array<int, 16>& alphas, int middle, int factor, int table) {
    Coded coded{0, at(56, middle) | at(52, factor) | at(48, table)};
    for (int i = 0; i < 16; ++i) {
        int least = INT_MAX, chosen = 0;
        for (int s = 0; s < 8; ++s) {
            const int d = std::clamp(middle + alphaSteps[table][s] * factor, 0, 255) - alphas[i];
            if (d * d < least) least = d * d, chosen = s;
        }
        coded.error += least;
        // Three bits a texel, with the first one highest: texel 0 begins at bit 45, texel 15 at
        // bit 0.
        coded.bits |= std::uint64_t(chosen) << (45 - 3 * i);
    }
    return coded;
}

std::uint64_t codeAlphas(const std::array<int, 16>& alphas) {
    const auto [low, high] = std::ranges::minmax(alphas);
    // With a factor of 0 all steps fall on the middle, so a block of one alpha is exact at once
    // and the search is skipped.
    Coded best = codeAlphas(alphas, low, 0, 0);
    for (int table = 0; table < 16 && best.error > 0; ++table) {
        const auto& steps = alphaSteps[table];
        // In each table, entry 3 is the lowest step and entry 7 the highest.
        const int reach = steps[7] - steps[3];
        // The factor just too small to span the range, or just right, and the next one. For 0 to
        // 255 and a reach of 29 these are 8, which spans 232, and 9, which spans 261.
        for (const int factor : {(high - low) / reach, (high - low) / reach + 1}) {
            if (factor < 1 || factor > 15) continue;
            // Centres the steps on the range. With the factor 9 and steps from -15 to 14 the
            // middle is (255 + 9 + 1) / 2 = 132, which reaches from -3 to 258 before clamping.
            const int middle = (high + low - (steps[7] + steps[3]) * factor + 1) / 2;
            best.offer(codeAlphas(alphas, std::clamp(middle, 0, 255), factor, table));
        }
    }
    return best.bits;
}

void write(std::uint64_t bits, std::uint8_t* out) {
    for (int i = 0; i < 8; ++i) out[i] = std::uint8_t(bits >> (56 - 8 * i));
}

}  // namespace

void writeEtc2(const Block& block, std::uint8_t* out) {
    Texels texels;
    std::array<int, 16> alphas;
    for (int i = 0; i < 16; ++i) {
        // Turns rows into columns: texel 1 is the one below the first, number 4 in the block.
        const int from = i % 4 * 4 + i / 4;
        for (int c = 0; c < 3; ++c) texels[i][c] = int(block.colours[from][c]);
        alphas[i] = int(block.alphas[from]);
    }
    const Coded colours = codeColours(block, texels);
    // A block of one alpha keeps it, so opaque areas stay opaque and cost no error.
    if (std::ranges::min(alphas) < std::ranges::max(alphas)) {
        for (int i = 0; i < 16; ++i) {
            float along = 0;
            for (int c = 0; c < 3; ++c) along += float(colours.shown[i][c] - texels[i][c]) * behind[c];
            // Where the colour comes out lighter, alpha goes up: 10 too light in all three
            // channels gives 18.2 / 1.3692, so 13 more.
            alphas[i] = std::clamp(alphas[i] + int(std::lround(along / behindWeight)), 0, 255);
        }
    }
    write(codeAlphas(alphas), out);
    write(colours.bits, out + 8);
}

}  // namespace fern::packer
