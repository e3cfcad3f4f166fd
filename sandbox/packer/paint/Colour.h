#pragma once

#include <cstdint>
#include <string_view>

namespace fern {
class Value;
}

namespace fern::packer {

struct Colour {
    double red = 0, green = 0, blue = 0, alpha = 1;

    Colour() = default;
    Colour(std::uint32_t rgb, double a = 1)
        : red((rgb >> 16 & 255) / 255.0), green((rgb >> 8 & 255) / 255.0), blue((rgb & 255) / 255.0), alpha(a) {}
    // "#f3dfb8", or a name of the palette such as "wall". Throws for anything else.
    explicit Colour(std::string_view text);

    // Lighter and warmer above 1, darker and cooler below: how light falls on everything.
    Colour lit(double light) const;
    Colour mixed(const Colour& other, double share) const;
    Colour faded(double share) const;
};

// The colour that a description names, or else another.
Colour colourOf(const Value& description, const char* member, const char* otherwise);

namespace ink {
inline const Colour outline{0x4a3022};  // around things
inline const Colour leaf{0x2f4a1f};     // around what grows
inline const Colour shade{0x20401c};    // shadows on the ground
}  // namespace ink

}  // namespace fern::packer
