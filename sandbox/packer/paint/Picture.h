#pragma once

#include <cstdint>
#include <vector>

namespace fern::packer {

// Texels: red, green, blue, alpha in this order of bytes, colours multiplied by alpha. `left` and `top` say where the
// first one lies, in texels from the drawing's origin.
struct Picture {
    int width = 0;
    int height = 0;
    int left = 0;
    int top = 0;
    std::vector<std::uint32_t> texels;

    Picture() = default;
    Picture(int w, int h) : width(w), height(h), texels(std::size_t(w) * h) {}

    std::uint32_t& at(int x, int y) { return texels[std::size_t(y) * width + x]; }
    std::uint32_t at(int x, int y) const { return texels[std::size_t(y) * width + x]; }
    static int alpha(std::uint32_t texel) { return int(texel >> 24); }

    // Copies a part of another picture, cut to this one.
    void put(const Picture& source, int x, int y);
    Picture trimmed() const;  // without its empty edges; one empty texel when nothing is on it
    Picture halved() const;   // the next mip level; sides of 1 stay

    std::vector<std::uint8_t> png() const;
};

}  // namespace fern::packer
