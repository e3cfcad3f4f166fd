#pragma once

#include <cstdint>
#include <span>

namespace fern::platform {

class Stage;

// Draws the stage's children into a picture of the stage's size, and again only when something on the list changed.
// The application lays that picture over the game's own on every frame.
class DisplayRenderer {
public:
    struct Area {
        int x = 0;
        int y = 0;
        int width = 0;
        int height = 0;
        bool isEmpty() const { return width <= 0 || height <= 0; }
    };

    // Brings the picture up to date and gives the part that differs from the last time; empty when nothing does.
    static Area update(Stage& stage);
    static bool isBlank();  // nothing is visible

    // Premultiplied ARGB, rows from the top without gaps.
    static std::span<const std::uint32_t> pixels();
};

}  // namespace fern::platform
