#pragma once

#include "platform/stage/Graphics.h"

namespace fern {

// Filled shapes for the display list.
struct Drawing {
    static void drawRectangle(platform::Graphics& graphics, double width, double height, std::uint32_t color,
                              double x = 0, double y = 0, double alpha = 1) {
        graphics.noLine();
        graphics.beginFill(color, alpha);
        graphics.drawRect(x, y, width, height);
        graphics.endFill();
    }

    // Around the origin. The outline is black.
    static void drawCircle(platform::Graphics& graphics, double radius, std::uint32_t color, bool outline = true) {
        outline ? graphics.lineStyle(1) : graphics.noLine();
        graphics.beginFill(color);
        graphics.drawCircle(0, 0, radius);
        graphics.endFill();
    }
};

}  // namespace fern
