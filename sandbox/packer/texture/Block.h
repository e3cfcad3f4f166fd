#pragma once

#include <array>
#include <cstdint>

namespace fern::packer {

using Vector = std::array<float, 3>;

// 4 x 4 texels, row by row, from 0 to 255.
struct Block {
    std::array<Vector, 16> colours;
    std::array<float, 16> alphas;

    Vector meanColour() const;
    Vector principalAxis() const;  // the direction in which the colours differ most
};

// A texel that comes out too light shows it less when it also covers more of what lies behind it, which is grass for
// the most part. `variety` stands for all that is not.
constexpr Vector behind{0.62f, 0.78f, 0.42f};
constexpr float variety = 0.2f;
constexpr float behindWeight = behind[0] * behind[0] + behind[1] * behind[1] + behind[2] * behind[2] + variety;

// Both take 16 bytes.
void writeS3tc(const Block& block, std::uint8_t* out);
void writeEtc2(const Block& block, std::uint8_t* out);

}  // namespace fern::packer
