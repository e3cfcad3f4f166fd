#pragma once

#include <optional>
#include <vector>

namespace fern::packer {

// Rectangles side by side on a page.
struct Atlas {
    struct Size {
        int width, height;
    };
    struct Place {
        int x = 0, y = 0;
    };

    Size page;
    std::vector<Place> places;  // one for each rectangle

    // The smallest page that holds them all; nothing when even the largest does not.
    static std::optional<Atlas> make(const std::vector<Size>& sizes, int largestSide);
};

}  // namespace fern::packer
