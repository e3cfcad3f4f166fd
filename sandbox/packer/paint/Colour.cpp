/*
 * Turns names and hex digits into colours and derives new ones from them by lighting, mixing and
 * fading. Channels are fractions from 0 to 1, not multiplied by alpha. The deriving methods return
 * a new colour and leave their own object as it was.
 */
#include "sandbox/packer/paint/Colour.h"

#include <algorithm>
#include <charconv>
#include <map>
#include <stdexcept>
#include <string>

#include "platform/base/Value.h"

namespace fern::packer {
namespace {

const std::map<std::string_view, std::uint32_t> palette = {
    {"grass", 0xa5cf5b},  {"path", 0xe2c795},  {"soil", 0x8b5c36},   {"red", 0xd4643b},     {"blue", 0x4f8fb3},
    {"violet", 0x8f6bc4}, {"ochre", 0xc9a13b}, {"green", 0x6b9c4a},  {"teal", 0x4a9d8e},    {"rose", 0xd9798f},
    {"wall", 0xf3dfb8},   {"white", 0xfbf1dc}, {"clay", 0xd9a273},   {"wood", 0x8b5a34},    {"plank", 0xb98450},
    {"log", 0xa06a3c},    {"stone", 0xb3a58f}, {"slate", 0x7f8794},  {"straw", 0xe3b95a},   {"iron", 0x6f7680},
    {"gold", 0xf7c948},   {"heart", 0xef4f67}, {"energy", 0xf9a825}, {"paper", 0xfff3d6},   {"ink", 0x6b4226},
    {"leaf", 0x6fae3a},   {"pine", 0x4f8f45},  {"moss", 0x7fb540},   {"autumn", 0xe59a3c},  {"water", 0x63b7dd},
    {"brick", 0xb98d74},  {"cloth", 0xf6ead0}, {"ember", 0xff9a3d},  {"blossom", 0xf6a9bf}, {"night", 0x4a4263},
};

double clamped(double value) { return std::clamp(value, 0.0, 1.0); }

}  // namespace

// The palette is searched first; other text must be `#` with six hex digits.
Colour::Colour(std::string_view text) {
    std::uint32_t rgb = 0;
    if (auto found = palette.find(text); found != palette.end()) {
        rgb = found->second;
    } else {
        // Text without `#` leaves `digits` empty, so the length check below refuses it.
        auto digits = text.starts_with('#') ? text.substr(1) : std::string_view();
        auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), rgb, 16);
        // `from_chars` stops quietly at the first character that is no hex digit: `#12x456` parses
        // 12 without an error, and only the comparison of `end` notices the rest.
        if (digits.size() != 6 || error != std::errc() || end != digits.data() + digits.size()) {
            throw std::runtime_error("no colour: \"" + std::string(text) + "\"");
        }
    }
    *this = Colour(rgb);
}

Colour Colour::lit(double light) const {
    // At light 1.2 warmth is 0.022: red gains all of it, green 0.0099, and blue loses 0.011. Below
    // 1 the signs turn round.
    const double warmth = (light - 1) * 0.11;
    double r = red * light + warmth, g = green * light + warmth * 0.45, b = blue * light - warmth * 0.5;
    if (const double most = std::max({r, g, b}); most > 1) {
        // What is too bright to be shown turns paler instead of changing its hue.
        const double white = std::min(1.0, (most - 1) * 1.1);
        // With `most` at 1.2, `white` is 0.22: the brightest channel comes to 1, and one of 0.6
        // becomes 0.5 and then 0.61.
        for (double* part : {&r, &g, &b}) *part = *part / most + (1 - *part / most) * white;
    }
    Colour result = *this;
    result.red = clamped(r), result.green = clamped(g), result.blue = clamped(b);
    return result;
}

// Share 0 gives this colour and 1 the other; alpha is mixed in the same way.
Colour Colour::mixed(const Colour& other, double share) const {
    Colour result;
    result.red = red + (other.red - red) * share;
    result.green = green + (other.green - green) * share;
    result.blue = blue + (other.blue - blue) * share;
    result.alpha = alpha + (other.alpha - alpha) * share;
    return result;
}

Colour Colour::faded(double share) const {
    Colour result = *this;
    result.alpha *= share;
    return result;
}

// The fallback serves when the member is no text. Text that names no colour still throws.
Colour colourOf(const Value& description, const char* member, const char* otherwise) {
    const Value& name = description[member];
    return Colour(name.isText() ? name.text() : std::string_view(otherwise));
}

}  // namespace fern::packer
