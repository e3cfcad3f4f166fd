/*
 * Cuts a picture into blocks of 4 x 4 texels and compresses each into 16 bytes for the chosen
 * devices. It also works out the mean colour of a block and the direction of its spread. Blocks
 * are stored row by row.
 */
#include <algorithm>
#include <cmath>

#include "sandbox/packer/Parallel.h"
#include "sandbox/packer/texture/Block.h"
#include "sandbox/packer/texture/Texture.h"

namespace fern::packer {
namespace {

Block readBlock(const Picture& picture, int x0, int y0) {
    Block block{};
    for (int i = 0; i < 16; ++i) {
        // Blocks over the edge repeat the last texel: in a picture 6 wide, the second block reads
        // columns 4, 5, 5, 5.
        const int x = std::min(x0 + i % 4, picture.width - 1), y = std::min(y0 + i / 4, picture.height - 1);
        const auto texel = picture.at(x, y);
        block.colours[i] = {float(texel & 255), float(texel >> 8 & 255), float(texel >> 16 & 255)};
        block.alphas[i] = float(texel >> 24);
    }
    return block;
}

}  // namespace

Vector Block::meanColour() const {
    Vector mean{};
    for (auto& colour : colours) {
        for (int c = 0; c < 3; ++c) mean[c] += colour[c] / 16;
    }
    return mean;
}

Vector Block::principalAxis() const {
    const Vector mean = meanColour();
    float spread[3][3] = {};
    for (auto& colour : colours) {
        for (int r = 0; r < 3; ++r) {
            for (int c = 0; c < 3; ++c) spread[r][c] += (colour[r] - mean[r]) * (colour[c] - mean[c]);
        }
    }
    // Multiplying by the spread again and again turns the axis towards the widest direction. The
    // uneven start matters: {1, 1, 1} would be at right angles to a change from red to green and
    // never find it.
    Vector axis{1, 1.1f, 0.9f};
    for (int turn = 0; turn < 6; ++turn) {
        Vector next{};
        for (int r = 0; r < 3; ++r) {
            for (int c = 0; c < 3; ++c) next[r] += spread[r][c] * axis[c];
        }
        const float length = std::sqrt(next[0] * next[0] + next[1] * next[1] + next[2] * next[2]);
        // In a block of one colour the start is returned, not scaled to length 1.
        if (length < 1e-6f) break;
        for (int c = 0; c < 3; ++c) axis[c] = next[c] / length;
    }
    return axis;
}

std::vector<std::uint8_t> compressBlocks(const Picture& picture, Devices devices) {
    const auto write = devices == Devices::phones ? writeEtc2 : writeS3tc;
    const int columns = (picture.width + 3) / 4, rows = (picture.height + 3) / 4;
    std::vector<std::uint8_t> bytes(std::size_t(columns) * rows * 16);
    // Rows write to separate parts of the bytes, so they need no lock.
    inParallel(std::size_t(rows), [&](std::size_t row) {
        for (int column = 0; column < columns; ++column) {
            write(readBlock(picture, column * 4, int(row) * 4), bytes.data() + (row * columns + column) * 16);
        }
    });
    return bytes;
}

}  // namespace fern::packer
