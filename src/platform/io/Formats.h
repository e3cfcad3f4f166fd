#pragma once

#include <array>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Value.h"

// Formats of the outside world. Decoders throw one clear Error for bad input, in bounded time and memory.
namespace fern {

// Texts and bytes seen as each other, without a copy.
inline std::span<const std::uint8_t> asBytes(std::string_view text) {
    return {reinterpret_cast<const std::uint8_t*>(text.data()), text.size()};
}
inline std::string_view asText(std::span<const std::uint8_t> bytes) {
    return {reinterpret_cast<const char*>(bytes.data()), bytes.size()};
}

Value readJson(std::string_view text);
std::string writeJson(const Value& value);  // compact

Value readAmf3(std::span<const std::uint8_t> bytes);  // reads one value, and ignores what follows it
Bytes writeAmf3(const Value& value);

std::string toBase64(std::span<const std::uint8_t> bytes);
Bytes fromBase64(std::string_view text);

Bytes inflateRaw(std::span<const std::uint8_t> bytes, std::size_t largest);

std::array<std::uint8_t, 16> md5(std::span<const std::uint8_t> bytes);
std::string md5Hex(std::span<const std::uint8_t> bytes);  // 32 lower-case digits

// 128 bits, CBC, no padding: whole blocks of 16 bytes only.
Bytes aesEncrypt(std::span<const std::uint8_t> bytes, std::span<const std::uint8_t, 16> key,
                 std::span<const std::uint8_t, 16> vector);
Bytes aesDecrypt(std::span<const std::uint8_t> bytes, std::span<const std::uint8_t, 16> key,
                 std::span<const std::uint8_t, 16> vector);

// Form variables. A name may occur several times.
using FormFields = std::vector<std::pair<std::string, std::string>>;
std::string writeForm(const FormFields& fields);
FormFields readForm(std::string_view text);
std::string percentEncode(std::string_view text);
std::string percentDecode(std::string_view text);
std::string escapeStrays(std::string_view address);  // encodes what no address may hold: blanks, quotes, line breaks
// The older escape: letters, digits and @*_+-./ stay, "%XX" below 256, "%uXXXX" for every other UTF-16 unit.
std::string classicEscape(std::string_view text);
std::string classicUnescape(std::string_view text);
std::string escapeXml(std::string_view text);

}  // namespace fern
