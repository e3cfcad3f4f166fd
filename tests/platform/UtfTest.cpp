/*
 * Checks the text helpers on UTF-8 strings: positions counted in UTF-16 units, repair of broken
 * bytes, change of case, and splitting and replacing.
 */
#include <gtest/gtest.h>

#include "platform/base/Utf.h"

using namespace fern;

// The sheaf takes two units, every other character here one: 17 units precede it, and with "!" the
// sum is 20. A range past the end gives "".
TEST(Utf, CountsAndCutsByUtf16Units) {
    const std::string text = "Grün, грядка, 畑, 🌾!";
    EXPECT_EQ(text, toUtf8(toUtf16(text)));
    EXPECT_EQ(20u, utf16Length(text));
    EXPECT_EQ("грядка", utf16Slice(text, 6, 12));
    EXPECT_EQ("🌾!", utf16Slice(text, 17));
    EXPECT_EQ("", utf16Slice(text, 40, 50));
}

// A sequence cut short becomes one mark and the sound byte after it survives; the overlong pair
// gives two marks, the encoded surrogate one.
TEST(Utf, MarksBrokenSequences) {
    const struct {
        std::string_view broken, mended;
    } cases[] = {{"a\xFFz", "a\uFFFDz"},
                 {"a\xC3", "a\uFFFD"},
                 {"\xE2\x82z", "\uFFFDz"},
                 {"\xC0\xAF", "\uFFFD\uFFFD"},
                 {"\xED\xA0\x80", "\uFFFD"}};
    for (const auto& c : cases) EXPECT_EQ(c.mended, toUtf8(toUtf16(c.broken)));
}

TEST(Utf, ChangesCaseInEveryScript) {
    EXPECT_EQ("ÄPFEL UND ГРЯДКА", toUpper("Äpfel und грядка"));
    // Greek capitals drop the accent.
    EXPECT_EQ("ΤΟ ΧΩΡΙΟ", toUpper("Το χωριό"));
    EXPECT_EQ("äpfel und грядка", toLower("ÄPFEL UND ГРЯДКА"));
}

TEST(Utf, SplitsJoinsAndReplaces) {
    EXPECT_EQ((std::vector<std::string>{"a", "", "b"}), split("a,,b", ","));
    EXPECT_EQ(std::vector<std::string>{""}, split("", ","));
    EXPECT_EQ("a, , b", join({"a", "", "b"}, ", "));
    EXPECT_EQ("xbab", replaceFirst("abab", "a", "x"));
    // Replaced text is not searched again, or this would never end.
    EXPECT_EQ("aabb", replaceAll("abb", "a", "aa"));
}
