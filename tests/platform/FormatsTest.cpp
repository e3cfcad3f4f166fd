/*
 * Checks the readers and writers for JSON, AMF3, Base64, raw deflate, AES, form fields, percent
 * escapes and XML, plus the MD5 digest, against fixed texts and bytes. AMF3 values are written and
 * read back, and hex input covers further forms, with results compared as JSON because that is
 * easy to read. Broken JSON surrogates are replaced and stray escapes are kept as text, whereas
 * broken AMF3, Base64 and deflate input must end in an Error.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "platform/base/Errors.h"
#include "platform/io/Formats.h"

using namespace fern;

namespace {

Bytes bytesOf(std::string_view text) { return {text.begin(), text.end()}; }
std::string textOf(const Bytes& bytes) { return {bytes.begin(), bytes.end()}; }

// Takes two digits at a time and steps over one space in front of a pair, so "0a 0102" gives the
// bytes 10, 1, 2. Spaces may group bytes but not split one.
Bytes fromHex(std::string_view hex) {
    Bytes bytes;
    for (std::size_t i = 0; i + 1 < hex.size(); i += 2) {
        if (hex[i] == ' ') ++i;
        bytes.push_back(std::uint8_t(std::stoi(std::string(hex.substr(i, 2)), nullptr, 16)));
    }
    return bytes;
}

}  // namespace

TEST(Json, ReadsAndWritesCompactly) {
    // The text is already in the writer's own form, so reading and writing must return it
    // unchanged, with its order of names. 9007199254740993 is 2^53 + 1, which a double cannot
    // hold, so whole numbers must not pass through one.
    const std::string text = R"({"sid":"a\"b\\\n\u0001","n":[1,-2.5,9007199254740993,true,null],"grün":{},"l":[]})";
    const Value value = readJson(text);
    EXPECT_EQ("a\"b\\\n\x01", value["sid"].text());
    EXPECT_EQ(9007199254740993, value["n"][2].toInt64());
    EXPECT_EQ(text, writeJson(value));

    // The later of two equal names wins.
    EXPECT_EQ(2, readJson(R"({"a":1,"b":0,"a":2})")["a"].toInt());
    // A byte that is no valid UTF-8 becomes the replacement character, and NaN, which JSON cannot
    // express, becomes null.
    EXPECT_EQ("[\"\uFFFD\",null]", writeJson(Value::list({"\xFF", std::nan("")})));

    Value self = Value::list();
    // The list now holds itself, so writing it must fail instead of going round for ever. Clearing
    // it afterwards breaks the loop.
    self.push(self);
    EXPECT_THROW(writeJson(self), Error);
    self.clear();
}

TEST(Amf3, KeepsWhatItIsGiven) {
    const Value shared = Value::list({"wheat", 1});
    // The numbers sit where the encoding changes: AMF3 integers take one byte up to 127, two from
    // 128, three from 16384 and four from 2097152. They range from -268435456 to 268435455, so
    // 268435456 has to travel as a double.
    const Value value =
        Value::list({nullptr,
                     true,
                     false,
                     -1,
                     127,
                     128,
                     16384,
                     2097152,
                     268435455,
                     -268435456,
                     268435456,
                     2.5,
                     "wheat",
                     "",
                     Value::date(86400000),
                     Bytes{1, 2, 3},
                     shared,
                     shared,
                     Value{{"id", "wheat"}, {"price", 4}},
                     Value{{"id", "corn"}, {"price", 5}},
                     Value{{"id", 1}},
                     Shape::instantiate(make<Shape>(std::vector<std::string>{"x", "y"}, "Point"), {3, 4})});
    const Value copy = readAmf3(writeAmf3(value));
    // Compares items 0 to 14 as JSON. JSON does not show the difference between a date and other
    // kinds, so kinds, bytes and shared lists are checked one by one below.
    EXPECT_EQ(writeJson(Value::list({copy.items().begin(), copy.items().begin() + 15})),
              writeJson(Value::list({value.items().begin(), value.items().begin() + 15})));
    EXPECT_EQ(Value::Kind::date, copy[14].kind());
    EXPECT_EQ((Bytes{1, 2, 3}), copy[15].bytes());
    // The list was given twice and must come back as one list, not two equal ones.
    EXPECT_TRUE(copy[16].isSame(copy[17]));
    EXPECT_EQ(R"([{"id":"wheat","price":4},{"id":"corn","price":5},{"id":1},{"x":3,"y":4}])",
              writeJson(Value::list({copy.items().begin() + 18, copy.items().end()})));
    EXPECT_EQ("Point", copy[21].typeName());
}

TEST(Amf3, ReadsEveryForm) {
    // In lengths the lowest bit says that the data follows, and the rest is the count: 05 means
    // two items, and 03 61 is the one-byte text "a". Without that bit the rest is an index into
    // what was read before. In "090501 090101 0902" the last list is 02, index 1: the outer list
    // is number 0 and the empty one number 1.
    const struct {
        const char *hex, *json;
    } cases[] = {
        {"0a0b01 036101 03620402 01 00", R"({"a":null,"b":2})"},         // dynamic; a byte left over
        {"0a1b0b506f696e74 0378 0403 03790404 01", R"({"x":3,"y":4})"},  // typed, partly dynamic
        {"090501 060b7768656174 0600", R"(["wheat","wheat"])"},          // a repeated text
        {"090501 0a13010361 0401 0a01 0402", R"([{"a":1},{"a":2}])"},    // repeated traits
        {"090501 090101 0902", R"([[],[]])"},                            // a repeated list
        {"0903 036b0401 01 0402", R"({"k":1,"0":2})"},                   // a list with a named item
        {"0d0500 7fffffff ffffffff", R"([2147483647,-1])"},              // vectors
        {"0e0300 ffffffff", R"([4294967295])"},
        {"0f0300 3ff8000000000000", R"([1.5])"},
        {"10050001 0403 0404", R"([3,4])"},
        {"110500 040a 060361 060362 0401", R"({"10":"a","b":1})"},  // a dictionary
    };
    for (const auto& c : cases) EXPECT_EQ(c.json, writeJson(readAmf3(fromHex(c.hex)))) << c.hex;
}

TEST(Amf3, RefusesWhatCannotBe) {
    std::string deep;
    // 090301 opens a list of one item, so this nests 100000 lists. Following it by plain recursion
    // could use up the stack.
    for (int i = 0; i < 100000; ++i) deep += "090301";
    // ffffffff stands for 268435455 items, since the lowest of its 29 bits is the flag. Such a
    // count must be checked against the bytes left before room is made for it. In the case of the
    // long name, 8f53 is 15 * 128 + 83 = 2003, which is 1001 bytes and the flag.
    const std::string cases[] = {
        "",
        "06 7f 61",        // a text longer than the file
        "09 ffffffff 01",  // more items than the file can hold
        "0d ffffffff 00",
        "0c ffffffff",
        "0a ffffffef 01",  // more names than the file can hold
        "09 03 01 09 00",  // a list that holds itself
        "06 00",
        "09 02",
        "0a 05",                                          // references to nothing
        "0a 07 01",                                       // a private form
        "12",                                             // no known kind
        "11 03 00 090101 01",                             // a list as a key
        "0a 23 01 0361 0361 01 01",                       // two members of one name
        "0a 13 01 8f53" + std::string(2002, '6') + "01",  // a member's name of 1001 bytes
        deep,
    };
    // Only the first 40 digits go into the message, as the nested case has 600000.
    for (const std::string& hex : cases) EXPECT_THROW(readAmf3(fromHex(hex)), Error) << hex.substr(0, 40);
}

TEST(Formats, CodesBytes) {
    // Lengths 0 to 4 go through each kind of ending: no padding, two signs, one sign, none and two
    // again.
    for (const std::string_view text : {"", "f", "fo", "foo", "foob"}) {
        EXPECT_EQ(text, textOf(fromBase64(toBase64(bytesOf(text)))));
    }
    EXPECT_EQ("Zm9vYg==", toBase64(bytesOf("foob")));
    // Too little padding, too much, padding in the middle, a foreign character, and padding in
    // front.
    for (const char* broken : {"Zg=", "Z===", "Zm=v", "Zm9*", "=Zm9"})
        EXPECT_THROW(fromBase64(broken), Error) << broken;

    EXPECT_EQ("900150983cd24fb0d6963f7d28e17f72", md5Hex(bytesOf("abc")));

    const Bytes deflated = fromHex("4b4c4a4e4c4a4e4c4a06");  // a cut stream
    EXPECT_THROW(inflateRaw(deflated, 100), Error);
    const Bytes zeros = fromHex("63601805a360148c8251300a46c1500700");
    EXPECT_THROW(inflateRaw(zeros, 1000), Error);
    // The second argument limits the unpacked size. Six bytes with a limit of 6 still pass, so the
    // limit itself is allowed.
    EXPECT_EQ("abcabc", textOf(inflateRaw(fromHex("4b4c4a4e4c4a0600"), 6)));

    const Bytes key = fromHex("2b7e151628aed2a6abf7158809cf4f3c"), vector = fromHex("000102030405060708090a0b0c0d0e0f");
    const Bytes plain = fromHex("6bc1bee22e409f96e93d7e117393172a"),
                coded = fromHex("7649abac8119b246cee98e9b12e9197d");
    const std::span<const std::uint8_t, 16> key16(key.data(), 16), vector16(vector.data(), 16);
    // One block of 16 bytes becomes exactly 16 bytes, so no padding is added. That is why a text
    // that does not fill its block is refused below.
    EXPECT_EQ(coded, aesEncrypt(plain, key16, vector16));
    EXPECT_EQ(plain, aesDecrypt(coded, key16, vector16));
    EXPECT_THROW(aesEncrypt(bytesOf("short"), key16, vector16), Error);
}

TEST(Formats, EscapesTexts) {
    // A name may occur twice and order counts, which a map would lose. Spaces are written as %20,
    // not as a plus sign.
    const FormFields fields{{"to[]", "1"}, {"to[]", "2"}, {"data", "a+b=/ ü&"}, {"none", ""}};
    EXPECT_EQ("to%5B%5D=1&to%5B%5D=2&data=a%2Bb%3D%2F%20%C3%BC%26&none=", writeForm(fields));
    EXPECT_EQ(fields, readForm(writeForm(fields)));
    // Reading is more lenient than writing: a plus sign is a space, a percent sign without digits
    // stays, the empty field between the two & is skipped, and a name without = gets an empty
    // value.
    EXPECT_EQ((FormFields{{"a b", "100%"}, {"c", ""}}), readForm("a+b=100%&&c"));

    // Characters below 256 take two digits, as ü does with %FC, and others take %u with four. The
    // ear of rice, U+1F33E, lies beyond four digits and is split into the surrogates D83C and
    // DF3E.
    EXPECT_EQ("%FCber%20@*_+-./%u4F60%uD83C%uDF3E", classicEscape("über @*_+-./你🌾"));
    // Escapes that are cut short, such as "%u12" or a lone percent sign, are kept as they stand.
    EXPECT_EQ("über @*_+-./你🌾 50% %u12", classicUnescape("%FCber%20@*_+-./%u4F60%uD83C%uDF3E 50% %u12"));
    // The character 1 is not allowed in XML 1.0 and is dropped, while the line break stays.
    EXPECT_EQ("&lt;a b=&quot;&apos;&quot;&gt;&amp;\n", escapeXml("<a b=\"'\">&\x01\n"));
}

TEST(Json, HalfASurrogatePairBecomesTheReplacementCharacter) {
    // The raw string leaves the escapes for readJson(). In the second text a lone low half is
    // followed by a full pair, which must still join to U+1F600. In the third the backslash itself
    // is escaped, so "ud83d" is ordinary text.
    const Value names = readJson(R"(["Ada\ud83d", "\ude00\ud83d\ude00", "\\ud83d"])");
    EXPECT_EQ("Ada\uFFFD", names[0].text());
    EXPECT_EQ("\uFFFD\U0001F600", names[1].text());
    EXPECT_EQ("\\ud83d", names[2].text());
}
