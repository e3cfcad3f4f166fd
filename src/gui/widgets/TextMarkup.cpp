/*
 * Turns raw game texts into what is shown, in separate passes over the string that keep no state:
 * filling in parameters, resolving escapes and taking out icons.
 */
#include "gui/widgets/TextMarkup.h"

#include "core/text/LockitUtil.h"
#include "platform/base/Utf.h"

namespace fern {

// A text that was turned into capitals keeps its markers.
std::string TextMarkup::fillParameters(std::string_view text, const std::vector<Value>& parameters) {
    return LockitUtil::getTextWithParameters(replaceAll(replaceAll(text, "%P{", "%p{"), "%N{", "%n{"), parameters);
}

std::string TextMarkup::unescape(std::string_view text) {
    std::string plain;
    for (std::size_t i = 0; i < text.size(); ++i) {
        if (text[i] != '\\') {
            plain += text[i];
        } else if (++i < text.size()) {
            // Other escapes keep their backslash. Of two backslashes in a row, the second is used
            // up with the first, so it does not start an escape with the letter after it.
            if (text[i] != 'n' && text[i] != '"') plain += '\\';
            plain += text[i] == 'n' ? '\n' : text[i];
        }
    }
    return plain;
}

std::vector<std::string> TextMarkup::takeIcons(std::string& text, char sign) {
    constexpr std::string_view opening = "%i{";
    constexpr std::string_view letters = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789._/";
    std::vector<std::string> ids;
    // The search goes on one past the last find, which skips both a sign just put in and a marker
    // that was refused.
    for (std::size_t at = text.find(opening); at != text.npos; at = text.find(opening, at + 1)) {
        const std::size_t begin = at + opening.size(), end = text.find_first_not_of(letters, begin);
        // A marker that is unclosed, empty or has a foreign letter stays in the text and gives no
        // id, so ids and inserted signs match in number and order.
        if (end == text.npos || end == begin || text[end] != '}') continue;
        ids.push_back(text.substr(begin, end - begin));
        text.replace(at, end + 1 - at, 1, sign);
    }
    return ids;
}

}  // namespace fern
