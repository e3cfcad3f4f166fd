#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "platform/stage/Filter.h"

namespace fern::platform {
class TextField;
struct TextFormat;
}  // namespace fern::platform

namespace fern {

// How a text looks, whether the renderer or the display list shows it.
struct TextStyle {
    std::string font;  // of the renderer
    double size = 12;  // points
    std::uint32_t color = 0;
    std::vector<platform::Filter> filters;
    bool wordWrap = true;
    bool multiline = true;
};

// The styles by name. One that is missing is shown in the style "hint_1".
class TextUtil {
public:
    static void init();  // reads the package's library of styles
    static const TextStyle& getTextStyle(std::string_view name);

    // --- For the display list
    static platform::TextFormat getTextFormat(std::string_view style);
    static void formatTextField(platform::TextField& field, std::string_view style);
};

}  // namespace fern
