#pragma once

#include <string>
#include <string_view>
#include <vector>

// Texts are UTF-8. Where the game counts characters, it counts UTF-16 units.
namespace fern {

std::u16string toUtf16(std::string_view utf8);  // broken sequences become U+FFFD
std::string toUtf8(std::u16string_view utf16);
std::size_t utf16Length(std::string_view utf8);
std::string utf16Slice(std::string_view utf8, std::size_t begin, std::size_t end = std::size_t(-1));

std::string toUpper(std::string_view utf8);  // for every language offered
std::string toLower(std::string_view utf8);

std::string_view trimmed(std::string_view text);  // without blanks and line ends at either end
std::string replaceFirst(std::string_view text, std::string_view what, std::string_view with);
std::string replaceAll(std::string_view text, std::string_view what, std::string_view with);
std::vector<std::string> split(std::string_view text, std::string_view separator);
std::string join(const std::vector<std::string>& parts, std::string_view separator);

}  // namespace fern
