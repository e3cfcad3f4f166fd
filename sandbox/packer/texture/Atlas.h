#pragma once

#include <vector>

namespace fern::packer {

// Finds places for rectangles on a square page, each in the lowest gap that fits.
class Atlas {
public:
    struct Place {
        int x = 0, y = 0;
    };

    explicit Atlas(int side) : side_(side), skyline_{{0, 0, side}} {}

    // Places all of them or none.
    struct Size {
        int width, height;
    };
    bool add(const std::vector<Size>& sizes, std::vector<Place>& places);

    int usedHeight() const;

private:
    struct Step {
        int x, y, width;
    };

    bool place(Size size, Place& found);

    int side_;
    std::vector<Step> skyline_;
};

}  // namespace fern::packer
