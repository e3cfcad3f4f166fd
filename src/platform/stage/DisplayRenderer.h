#pragma once

#include <cstdint>
#include <span>

#include "platform/stage/Geometry.h"

namespace fern::platform {

class DisplayObject;
class Stage;

// Draws the stage's children into a picture of the stage's size, and again only when something on the list changed.
// The application lays that picture over the game's own on every frame. It takes memory only once there is something in
// it.
class DisplayRenderer {
public:
    // Brings the picture up to date and gives the part that differs from the last time; empty when nothing does.
    static PixelArea update(Stage& stage);
    static bool isBlank();       // nothing is visible
    static void releaseBlank();  // gives the memory of a blank picture back

    // Premultiplied ARGB, rows from the top without gaps.
    static std::span<const std::uint32_t> pixels();

private:
    static void visit(DisplayObject& object, const Matrix& parentPlace, bool marked);
    static void redraw(const Stage& stage, const PixelArea& area);
};

}  // namespace fern::platform
