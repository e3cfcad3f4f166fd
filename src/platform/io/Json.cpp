/*
 * Turns JSON text into values and back. For reading, simdjson builds its document, then JsonReader
 * walks it recursively and gives objects with the same names a common Shape; only a string or
 * UTF-8 error leads to a second try with lone surrogates mended. Writing appends to one growing
 * string and throws for what JSON cannot hold. Both directions bound the nesting by the same
 * limit, which also bounds their recursion.
 */
#include <charconv>
#include <cmath>
#include <simdjson.h>

#include "platform/base/Errors.h"
#include "platform/base/Utf.h"
#include "platform/io/Formats.h"
#include "platform/io/ShapeTable.h"

namespace fern {

namespace {

constexpr std::size_t deepest = 200;

class JsonReader {
public:
    Value read(const simdjson::dom::element& element) {
        using simdjson::dom::element_type;
        switch (element.type()) {
        case element_type::ARRAY:
            return readList(simdjson::dom::array(element));
        case element_type::OBJECT:
            return readObject(simdjson::dom::object(element));
        case element_type::STRING:
            return std::string_view(element);
        case element_type::INT64:
            return std::int64_t(element);
        // An unsigned result means a number above the signed range, so 9223372036854775808 becomes
        // a real.
        case element_type::UINT64:
        case element_type::DOUBLE:
            return double(element);
        case element_type::BOOL:
            return bool(element);
        default:
            return {};
        }
    }

private:
    Value readList(const simdjson::dom::array& array) {
        std::vector<Value> items;
        items.reserve(array.size());
        for (const simdjson::dom::element item : array) items.push_back(read(item));
        return Value::list(std::move(items));
    }

    Value readObject(const simdjson::dom::object& object) {
        std::vector<std::string_view> names;
        std::vector<Value> values;
        names.reserve(object.size());
        values.reserve(object.size());
        for (const auto [name, value] : object) {
            names.push_back(name);
            values.push_back(read(value));
        }
        // The values are moved only if there is a shape; otherwise they are still whole for the
        // loop below.
        if (const Ref<Shape> shape = shapes_.find(names)) return Shape::instantiate(shape, std::move(values));

        // Of a repeated name the last value counts.
        Value result = Value::object();
        for (std::size_t i = 0; i < names.size(); ++i) result.set(names[i], std::move(values[i]));
        return result;
    }

    ShapeTable shapes_;
};

class JsonWriter {
public:
    void write(const Value& value, std::size_t depth = 0) {
        // The outermost value has depth 0, so one that contains itself ends here at depth 201
        // instead of exhausting the stack.
        if (depth > deepest) throw Error("The value is nested too deeply for JSON, or holds itself.");
        switch (value.kind()) {
        case Value::Kind::nothing:
            text += "null";
            break;
        case Value::Kind::real:
            writeReal(value);
            break;
        case Value::Kind::text:
            writeText(value.text());
            break;
        case Value::Kind::list:
            writeList(value, depth);
            break;
        case Value::Kind::object:
            writeObject(value, depth);
            break;
        case Value::Kind::bytes:
        case Value::Kind::game:
            throw Error("JSON has no place for bytes and game objects.");
        default:
            text += value.toText();
        }
    }

    std::string text;

private:
    // A whole number beyond 64 bits is written with an exponent: readers refuse the bare digits.
    void writeReal(const Value& value) {
        const double number = value.toReal();
        char buffer[32];
        // JSON has no infinity or NaN, so both become null. Below 2^63 the usual text will do;
        // 1e19 is above it and comes out as 1e+19.
        if (!std::isfinite(number))
            text += "null";
        else if (std::abs(number) < 0x1p63)
            text += value.toText();
        else
            text.append(buffer, std::to_chars(buffer, std::end(buffer), number, std::chars_format::scientific).ptr);
    }

    void writeList(const Value& list, std::size_t depth) {
        // Holds the bracket until the first item is written and a comma from then on, which gives
        // [a,b] for two items. If the bracket is still there at the end, the list was empty.
        char before = '[';
        for (const Value& item : list.items()) {
            text += std::exchange(before, ',');
            write(item, depth + 1);
        }
        text += before == '[' ? "[]" : "]";
    }

    void writeObject(const Value& object, std::size_t depth) {
        char before = '{';
        for (const auto [name, value] : object.members()) {
            text += std::exchange(before, ',');
            writeText(name);
            text += ':';
            write(value, depth + 1);
        }
        text += before == '{' ? "{}" : "}";
    }

    void writeText(std::string_view content) {
        // Broken UTF-8 goes through UTF-16 and back. The result is checked anew, so the conversion
        // must yield valid text for this to end.
        if (!simdjson::validate_utf8(content)) return writeText(toUtf8(toUtf16(content)));
        text += '"';
        // Bytes of longer UTF-8 sequences pass unchanged; the unsigned comparison keeps them from
        // counting as control characters where char is signed.
        for (const char character : content) {
            if (character == '"' || character == '\\')
                (text += '\\') += character;
            else if (static_cast<unsigned char>(character) < ' ')
                writeControl(character);
            else
                text += character;
        }
        text += '"';
    }

    void writeControl(char character) {
        constexpr std::string_view codes = "\b\f\n\r\t", letters = "bfnrt", digits = "0123456789abcdef";
        text += '\\';
        if (const std::size_t place = codes.find(character); place != codes.npos)
            text += letters[place];
        else
            ((text += "u00") += digits[std::size_t(character) >> 4]) += digits[std::size_t(character) & 15];
    }
};

// The unit of "\uD83D" at this place, or 0.
unsigned escapedUnit(std::string_view text, std::size_t place) {
    // Stays 0, which is no surrogate, when fewer than six characters are left or no escape stands
    // here.
    unsigned unit = 0;
    if (place + 6 <= text.size() && text.substr(place, 2) == "\\u")
        std::from_chars(text.data() + place + 2, text.data() + place + 6, unit, 16);
    return unit;
}

// A name that was cut inside an emoji holds half a pair of surrogates. It becomes the replacement character.
std::string withoutLoneSurrogates(std::string_view text) {
    const auto isHigh = [](unsigned unit) { return unit >= 0xd800 && unit < 0xdc00; };
    const auto isLow = [](unsigned unit) { return unit >= 0xdc00 && unit < 0xe000; };
    // Each replacement is as long as what it replaces, so places found in the original text hold
    // for the copy too.
    std::string mended(text);
    for (std::size_t i = 0; i + 2 < text.size(); ++i) {
        // Surrogates written as raw bytes run from ED A0 80 to ED BF BF, so the second byte tells
        // them from valid characters that begin with ED.
        if (text[i] == '\xed' && std::uint8_t(text[i + 1]) >= 0xa0) mended.replace(i, 3, "\xef\xbf\xbd");
        if (text[i] != '\\') continue;
        const unsigned unit = escapedUnit(text, i);
        if (isHigh(unit) && isLow(escapedUnit(text, i + 6)))
            i += 6;
        else if (isHigh(unit) || isLow(unit))
            mended.replace(i + 2, 4, "fffd");
        ++i;
    }
    return mended;
}

}  // namespace

Value readJson(std::string_view text) {
    if (text.empty()) throw Error("Unreadable JSON: there is no text.");
    simdjson::dom::parser parser;
    // Room for the text and its depth; what is nested deeper is refused.
    if (const auto error = parser.allocate(std::max<std::size_t>(text.size(), 32), deepest))
        throw Error(std::string("Unreadable JSON: ") + simdjson::error_message(error));
    simdjson::dom::element document;
    auto error = parser.parse(text.data(), text.size()).get(document);
    if (error == simdjson::STRING_ERROR || error == simdjson::UTF8_ERROR)
        error = parser.parse(withoutLoneSurrogates(text)).get(document);
    if (error) throw Error(std::string("Unreadable JSON: ") + simdjson::error_message(error));
    return JsonReader().read(document);
}

std::string writeJson(const Value& value) {
    JsonWriter writer;
    writer.write(value);
    return std::move(writer.text);
}

}  // namespace fern
