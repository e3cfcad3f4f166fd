/*
 * Reads and writes a texture container held in memory. `read` checks the header, then cuts the
 * remaining bytes into levels whose sizes follow from format and sides alone; `write` produces the
 * same layout from finished levels. Both rely on `codes` and `formatOf` being inverse to each
 * other.
 */
#include "platform/gpu/AtfFile.h"

#include <algorithm>
#include <bit>

#include "platform/base/Errors.h"

namespace fern::platform {

namespace {

constexpr std::size_t headerLength = 9;
constexpr std::uint8_t exactSides = 255;  // in place of the powers of two
// Codes of the header. Each format has two, for one picture and for several; only one picture is ever stored here.
constexpr std::uint8_t codes[] = {1, 3, 5, 7};

[[noreturn]] void fail() { throw Error("Invalid ATF."); }

// Two neighbouring codes share a format: 2 and 3 both give 1, the index at which `codes` holds 3.
TextureFormat formatOf(std::uint8_t code) {
    if (code > 7) fail();
    return TextureFormat(code / 2);
}

}  // namespace

std::size_t levelLength(TextureFormat format, int width, int height) {
    // Partly filled blocks count in full: 5 by 3 texels take 2 blocks, and a level of 1 by 1 still
    // takes one.
    const std::size_t blocks = std::size_t((width + 3) / 4) * std::size_t((height + 3) / 4);
    switch (format) {
    case TextureFormat::plain:
        return std::size_t(width) * std::size_t(height) * 4;
    case TextureFormat::compressed:
        return blocks * 8;
    case TextureFormat::compressedAlpha:
        return blocks * 16;
    case TextureFormat::grey:
        return std::size_t(width) * std::size_t(height);
    }
    return 0;
}

AtfFile AtfFile::read(std::span<const std::uint8_t> bytes, int largestSide) {
    if (bytes.size() < headerLength || bytes[0] != 'A' || bytes[1] != 'T' || bytes[2] != 'F') fail();
    const std::size_t length = std::size_t(bytes[3]) << 16 | std::size_t(bytes[4]) << 8 | bytes[5];
    // The sides start at 0, so a header that fits neither form below is refused by the range
    // check.
    AtfFile file{formatOf(bytes[6]), 0, 0, {}};
    auto texels = bytes.subspan(headerLength);
    if (bytes[7] == exactSides && bytes[8] == exactSides && texels.size() > 4) {
        file.width = texels[0] << 8 | texels[1];
        file.height = texels[2] << 8 | texels[3];
        // The four bytes of exact sides are not part of the stored length, so they go before it is
        // compared.
        texels = texels.subspan(4);
    } else if (bytes[7] <= 24 && bytes[8] <= 24) {
        file.width = 1 << bytes[7];
        file.height = 1 << bytes[8];
    }
    if (std::min(file.width, file.height) < 1 || std::max(file.width, file.height) > largestSide) fail();

    // The length is cut to 24 bits, so the bytes at hand decide where the texels end.
    if ((texels.size() & 0xffffff) != length) fail();
    // Sides halve but stop at 1: 8 by 2 is followed by 4 by 1, 2 by 1 and 1 by 1. The chain may
    // end early, but not inside a level, and nothing may follow 1 by 1.
    for (int width = file.width, height = file.height; !texels.empty();
         width = std::max(width / 2, 1), height = std::max(height / 2, 1)) {
        const std::size_t size = levelLength(file.format, width, height);
        if (texels.size() < size) fail();
        // A view and not a copy, so the caller's bytes must outlive the result.
        file.levels.push_back(texels.first(size));
        texels = texels.subspan(size);
        if (width == 1 && height == 1 && !texels.empty()) fail();
    }
    if (file.levels.empty()) fail();
    return file;
}

std::vector<std::uint8_t> AtfFile::write(TextureFormat format, int width, int height,
                                         const std::vector<std::vector<std::uint8_t>>& levels) {
    std::size_t length = 0;
    for (const auto& level : levels) length += level.size();

    // One odd side switches both to the exact form: 300 by 256 writes 255, 255, then 1, 44, 1, 0.
    // Otherwise 256 is stored as its power, 8.
    const bool isExact = !std::has_single_bit(unsigned(width)) || !std::has_single_bit(unsigned(height));
    const auto power = [&](int side) {
        return isExact ? exactSides : std::uint8_t(std::bit_width(unsigned(side)) - 1);
    };
    std::vector<std::uint8_t> file = {'A', 'T', 'F'};
    for (const int shift : {16, 8, 0}) file.push_back(std::uint8_t(length >> shift));
    file.insert(file.end(), {codes[int(format)], power(width), power(height)});
    for (const int side : {width, height})
        if (isExact) file.insert(file.end(), {std::uint8_t(side >> 8), std::uint8_t(side)});
    file.reserve(file.size() + length);
    for (const auto& level : levels) file.insert(file.end(), level.begin(), level.end());
    return file;
}

}  // namespace fern::platform
