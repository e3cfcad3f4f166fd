#pragma once

#include <cstdint>
#include <vector>

namespace fern::packer {

// A drawing in black and white, much finer than the texels that will show it.
struct Mask {
    int width = 0;
    int height = 0;
    std::vector<bool> inside;

    Mask(int w, int h) : width(w), height(h), inside(std::size_t(w) * h) {}
    std::size_t index(int x, int y) const { return std::size_t(y) * width + x; }
};

// One byte for each `fineness` x `fineness` dots of the mask: its middle's distance from the edge. 128 lies on the
// edge, 255 at `reach` dots inside it and 0 as far outside.
std::vector<std::uint8_t> distanceField(const Mask& mask, int fineness, double reach);

}  // namespace fern::packer
