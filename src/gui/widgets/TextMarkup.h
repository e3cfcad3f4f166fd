#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Value.h"

namespace fern {

// The markers and escapes in the game's texts.
class TextMarkup {
public:
    // The k-th marker "%p{...}" takes the k-th parameter, whatever its number. One without a parameter shows with a "!"
    // before it. Markers within parameters stay as they are.
    static std::string fillParameters(std::string_view text, const std::vector<Value>& parameters);
    // A backslash before "n" is a line break, before a double quote that quote, and at the very end nothing.
    static std::string unescape(std::string_view text);
    // Puts the sign in place of every marker "%i{ID}", and gives the ids.
    static std::vector<std::string> takeIcons(std::string& text, char sign);
};

}  // namespace fern
