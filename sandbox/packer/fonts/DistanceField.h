#pragma once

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

// How far each dot lies from the edge, in dots: above 0 inside, below 0 outside.
std::vector<float> distancesFromEdge(const Mask& mask);

}  // namespace fern::packer
