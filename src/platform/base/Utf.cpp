/*
 * Decodes UTF-8 to UTF-16 and back, and builds counting, slicing and case changes on top. One
 * decoder, nextCharacter, serves both toUtf16 and utf16Length, so they agree on how many units a
 * broken sequence takes. Case changes first send their text to UTF-16 and back, which leaves valid
 * UTF-8 for GLib. Replacing all matches is a split followed by a join.
 */
#include "platform/base/Utf.h"

#include <glib.h>

namespace fern {

namespace {

constexpr char32_t replacement = 0xFFFD;

bool isSurrogate(char32_t character) { return character >= 0xD800 && character < 0xE000; }

// The character at `place`, which then stands behind it. A broken sequence counts as one character.
char32_t nextCharacter(std::string_view text, std::size_t& place) {
    // Reads without a check, so `place` must be below the size. At least one byte is consumed,
    // which lets the callers' loops end.
    const auto lead = static_cast<unsigned char>(text[place++]);
    if (lead < 0x80) return lead;

    const int following = lead >= 0xF0 ? 3 : lead >= 0xE0 ? 2 : 1;
    // Bytes below 0xC2 are strays from inside a sequence or leads of overlong forms; those above
    // 0xF4 lead past U+10FFFF.
    if (lead < 0xC2 || lead > 0xF4) return replacement;

    // The mask keeps the payload of the lead. E2 82 AC has two following bytes, so the mask is
    // 0x0F: 0x2, then 0x82, then 0x20AC.
    char32_t character = lead & (0x3Fu >> following);
    for (int i = 0; i < following; ++i) {
        // The byte that does not fit stays unread and starts the next character: E2 followed by
        // "A" gives U+FFFD and then "A".
        if (place == text.size() || (text[place] & 0xC0) != 0x80) return replacement;
        character = character << 6 | (text[place++] & 0x3F);
    }
    // Rejects characters written with more bytes than they need: E0 80 80 decodes to 0, which is
    // below 0x800.
    constexpr char32_t smallest[] = {0, 0x80, 0x800, 0x10000};
    const bool valid = character >= smallest[following] && character <= 0x10FFFF && !isSurrogate(character);
    return valid ? character : replacement;
}

void appendUtf8(std::string& text, char32_t character) {
    auto add = [&](char32_t byte) { text += static_cast<char>(byte); };
    if (character < 0x80) return add(character);
    if (character < 0x800) {
        add(0xC0 | character >> 6);
    } else {
        if (character < 0x10000) {
            add(0xE0 | character >> 12);
        } else {
            add(0xF0 | character >> 18);
            add(0x80 | (character >> 12 & 0x3F));
        }
        add(0x80 | (character >> 6 & 0x3F));
    }
    add(0x80 | (character & 0x3F));
}

template<char* (*change)(const char*, gssize)>
std::string changeCase(std::string_view utf8) {
    const std::string valid = toUtf8(toUtf16(utf8));
    char* changed = change(valid.data(), gssize(valid.size()));
    std::string result = changed;
    g_free(changed);
    return result;
}

}  // namespace

std::u16string toUtf16(std::string_view utf8) {
    std::u16string result;
    // Enough for any input: each unit uses up at least one byte, and four bytes give at most two
    // units.
    result.reserve(utf8.size());
    for (std::size_t place = 0; place < utf8.size();) {
        char32_t character = nextCharacter(utf8, place);
        if (character >= 0x10000) {
            // U+1F600 leaves 0xF600, whose upper ten bits give D83D and whose lower ten give DE00.
            character -= 0x10000;
            result += char16_t(0xD800 | character >> 10);
            character = 0xDC00 | (character & 0x3FF);
        }
        result += char16_t(character);
    }
    return result;
}

std::string toUtf8(std::u16string_view utf16) {
    std::string result;
    result.reserve(utf16.size());
    for (std::size_t place = 0; place < utf16.size(); ++place) {
        char32_t character = utf16[place];
        const bool isPair = character >= 0xD800 && character < 0xDC00 && place + 1 < utf16.size() &&
                            utf16[place + 1] >= 0xDC00 && utf16[place + 1] < 0xE000;
        // The increment also consumes the second half. A half without its partner skips this and
        // becomes U+FFFD below.
        if (isPair) character = 0x10000 + ((character & 0x3FF) << 10 | (utf16[++place] & 0x3FF));
        appendUtf8(result, isSurrogate(character) ? replacement : character);
    }
    return result;
}

std::size_t utf16Length(std::string_view utf8) {
    std::size_t length = 0;
    for (std::size_t place = 0; place < utf8.size();) length += nextCharacter(utf8, place) >= 0x10000 ? 2 : 1;
    return length;
}

std::string utf16Slice(std::string_view utf8, std::size_t begin, std::size_t end) {
    const std::u16string units = toUtf16(utf8);
    // The default end is the largest size, so it is cut to the length here. A slice that cuts
    // through a pair leaves a half, which toUtf8 turns into U+FFFD.
    end = std::min(end, units.size());
    if (begin >= end) return {};
    return toUtf8(std::u16string_view(units).substr(begin, end - begin));
}

// Greek leaves out its accents in words of capitals.
std::string toUpper(std::string_view utf8) {
    constexpr std::pair<const char*, const char*> plainLetters[] = {{"Ά", "Α"}, {"Έ", "Ε"}, {"Ή", "Η"}, {"Ί", "Ι"},
                                                                    {"Ό", "Ο"}, {"Ύ", "Υ"}, {"Ώ", "Ω"}};
    std::string capitals = changeCase<g_utf8_strup>(utf8);
    // Runs after the change of case, so that a small accented letter, by now an accented capital,
    // loses its accent too.
    for (const auto& [accented, plain] : plainLetters) capitals = replaceAll(capitals, accented, plain);
    return capitals;
}
std::string toLower(std::string_view utf8) { return changeCase<g_utf8_strdown>(utf8); }

std::string_view trimmed(std::string_view text) {
    const char* blanks = " \t\r\n";
    const std::size_t first = text.find_first_not_of(blanks);
    // The result looks into the caller's text and must not outlive it.
    return first == text.npos ? "" : text.substr(first, text.find_last_not_of(blanks) - first + 1);
}

std::string replaceFirst(std::string_view text, std::string_view what, std::string_view with) {
    std::string result(text);
    const std::size_t place = text.find(what);
    if (place != text.npos) result.replace(place, what.size(), with);
    return result;
}

std::string replaceAll(std::string_view text, std::string_view what, std::string_view with) {
    return what.empty() ? std::string(text) : join(split(text, what), with);
}

std::vector<std::string> split(std::string_view text, std::string_view separator) {
    std::vector<std::string> parts;
    if (!separator.empty()) {
        // Neighbouring separators give empty parts: "a,,b" becomes "a", "" and "b". The rest is
        // added after the loop, so even an empty text gives one part.
        for (std::size_t place = text.find(separator); place != text.npos; place = text.find(separator)) {
            parts.emplace_back(text.substr(0, place));
            text.remove_prefix(place + separator.size());
        }
    }
    parts.emplace_back(text);
    return parts;
}

std::string join(const std::vector<std::string>& parts, std::string_view separator) {
    std::string result;
    for (const std::string& part : parts) {
        // Compares addresses, not contents, since a later part may equal the first.
        if (&part != &parts.front()) result += separator;
        result += part;
    }
    return result;
}

}  // namespace fern
