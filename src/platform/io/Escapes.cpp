/*
 * Writes and reads the escapes of web addresses, form data and XML. The percent forms work on
 * single bytes, so UTF-8 passes through them bytewise, while the classic pair works on UTF-16
 * units as the escape and unescape functions of JavaScript do. Escapes that cannot be read are
 * kept as ordinary text instead of raising an error. The form functions build on the percent ones.
 */
#include <charconv>
#include <optional>

#include "platform/base/Utf.h"
#include "platform/io/Formats.h"

namespace fern {

namespace {

bool isPlain(char character, std::string_view marks) {
    return (character >= 'a' && character <= 'z') || (character >= 'A' && character <= 'Z') ||
           (character >= '0' && character <= '9') || marks.find(character) != marks.npos;
}

// Goes from the highest digit down: 0xE9 with two digits gives E, then 9. Digits above digitCount
// are dropped.
void appendHex(std::string& text, unsigned number, int digitCount) {
    for (int shift = 4 * (digitCount - 1); shift >= 0; shift -= 4) text += "0123456789ABCDEF"[number >> shift & 15];
}

// Succeeds when exactly digitCount digits are there. In 4g from_chars stops before the g, so the
// end is not reached and the result is empty.
std::optional<unsigned> readHex(std::string_view text, std::size_t place, std::size_t digitCount) {
    if (place + digitCount > text.size()) return {};
    unsigned number = 0;
    const char* end = text.data() + place + digitCount;
    const auto result = std::from_chars(text.data() + place, end, number, 16);
    return result.ec == std::errc() && result.ptr == end ? std::optional(number) : std::nullopt;
}

}  // namespace

std::string percentEncode(std::string_view text) {
    std::string result;
    for (const char character : text) {
        if (isPlain(character, "-_.~"))
            result += character;
        else
            appendHex(result += '%', static_cast<unsigned char>(character), 2);
    }
    return result;
}

// One pass, so decoded text is not decoded again: %2541 becomes %41. A plus stays a plus; readForm
// deals with it.
std::string percentDecode(std::string_view text) {
    std::string result;
    for (std::size_t place = 0; place < text.size(); ++place) {
        const std::optional<unsigned> byte = text[place] == '%' ? readHex(text, place + 1, 2) : std::nullopt;
        result += byte ? char(*byte) : text[place];
        if (byte) place += 2;
    }
    return result;
}

// The percent sign is not among the strays, so existing escapes survive: /a b%20c becomes
// /a%20b%20c. Bytes above 127 are escaped whether char is signed or not.
std::string escapeStrays(std::string_view address) {
    constexpr std::string_view strays = "\"<>\\^`{|}";
    std::string result;
    for (const char character : address) {
        if (character > ' ' && character <= '~' && strays.find(character) == strays.npos)
            result += character;
        else
            appendHex(result += '%', static_cast<unsigned char>(character), 2);
    }
    return result;
}

std::string writeForm(const FormFields& fields) {
    std::string text;
    for (const auto& [name, value] : fields) {
        if (!text.empty()) text += '&';
        ((text += percentEncode(name)) += '=') += percentEncode(value);
    }
    return text;
}

FormFields readForm(std::string_view text) {
    FormFields fields;
    // Plus signs become spaces before the percent escapes are decoded, so that 1%2B1+x yields 1+1
    // x, with the escaped plus intact.
    for (const std::string& pair : split(replaceAll(text, "+", " "), "&")) {
        // The first equals sign divides the pair: a=b=c is a with b=c. Without one the whole pair
        // is the name, and the min below keeps substr within range for an empty value.
        const std::size_t middle = std::min(pair.find('='), pair.size());
        const std::string_view all = pair;
        if (!pair.empty())
            fields.emplace_back(percentDecode(all.substr(0, middle)),
                                percentDecode(all.substr(std::min(middle + 1, all.size()))));
    }
    return fields;
}

std::string classicEscape(std::string_view text) {
    std::string result;
    for (const char16_t unit : toUtf16(text)) {
        // The range is tested before the unit is cut to a char; otherwise U+0141 would pass as the
        // letter A, which is 0x41.
        if (unit < 0x80 && isPlain(char(unit), "@*_+-./"))
            result += char(unit);
        else if (unit < 0x100)
            appendHex(result += '%', unit, 2);
        else
            appendHex(result += "%u", unit, 4);
    }
    return result;
}

// Gathers UTF-16 first and converts at the end, since a character beyond U+FFFF arrives as two
// escapes that mean something only together.
std::string classicUnescape(std::string_view text) {
    std::u16string result;
    for (std::size_t place = 0; place < text.size();) {
        const bool isWide = text.substr(place).starts_with("%u");
        const std::optional<unsigned> unit = isWide               ? readHex(text, place + 2, 4)
                                             : text[place] == '%' ? readHex(text, place + 1, 2)
                                                                  : std::nullopt;
        // The search starts after place, so a stray percent sign is copied and the loop still
        // moves on. In %u20AC5% the steps end at 6, 7 and 8: the escape, the 5 and the lone sign.
        const std::size_t end = unit ? place + (isWide ? 6 : 3) : std::min(text.find('%', place + 1), text.size());
        result += unit ? std::u16string(1, char16_t(*unit)) : toUtf16(text.substr(place, end - place));
        place = end;
    }
    return toUtf8(result);
}

// Both kinds of quotes are escaped, so the result fits into attributes as well. Control characters
// other than tab and line breaks are dropped, and UTF-8 bytes pass unchanged.
std::string escapeXml(std::string_view text) {
    std::string result;
    for (const char character : text) {
        switch (character) {
        case '&':
            result += "&amp;";
            break;
        case '<':
            result += "&lt;";
            break;
        case '>':
            result += "&gt;";
            break;
        case '"':
            result += "&quot;";
            break;
        case '\'':
            result += "&apos;";
            break;
        default:
            // XML has no way to write the other control characters.
            if (static_cast<unsigned char>(character) >= ' ' || character == '\t' || character == '\n' ||
                character == '\r')
                result += character;
        }
    }
    return result;
}

}  // namespace fern
