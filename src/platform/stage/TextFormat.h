#pragma once

#include <cstdint>
#include <string>

namespace fern::platform {

enum class TextAlign : std::uint8_t { left, center, right };

struct TextFormat {
    std::string font = {};  // a family; empty means the system's own
    double size = 12;
    std::uint32_t color = 0;
    double alpha = 1;
    bool bold = false;
    double bolder = 0;  // how far the edges of the font's own letters move out, as a share of the size
    bool italic = false;
    bool underline = false;

    // Of the whole field only.
    TextAlign align = TextAlign::left;
    double leftMargin = 0;
    double rightMargin = 0;
    double indent = 0;   // moves the first line of a paragraph
    double leading = 0;  // the gap between lines

    bool operator==(const TextFormat&) const = default;
};

}  // namespace fern::platform
