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

// The styles by name. One that is missing is a content error, and is shown in the default style.
class TextUtil {
public:
    static constexpr std::string_view DEFAULT_STYLE = "hint_1";

    static void init();  // reads the package's library of styles
    static bool hasStyle(std::string_view name);
    static const TextStyle& getTextStyle(std::string_view name);

    // --- For the display list
    static void loadFaces();  // now, so that no window waits for its font
    static platform::TextFormat getTextFormat(std::string_view style);
    static void formatTextField(platform::TextField& field, std::string_view style);
};

}  // namespace fern
