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

// Both take 16 bytes.
void writeS3tc(const Block& block, std::uint8_t* out);
void writeEtc2(const Block& block, std::uint8_t* out);

}  // namespace fern::packer
