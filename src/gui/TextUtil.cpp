#include "gui/TextUtil.h"

#include <map>

#include "core/log/Logger.h"
#include "platform/io/Files.h"
#include "platform/io/Formats.h"
#include "platform/stage/TextField.h"

namespace fern {

namespace {

constexpr std::string_view defaultStyle = "hint_1";

struct Face {
    std::string family;
    bool bold;
};

struct Library {
    std::map<std::string, Face, std::less<>> faces;  // of the system, by the renderer's font
    std::map<std::string, TextStyle, std::less<>> styles;
};
Library library;

std::uint32_t colorOf(const Value& text) { return std::uint32_t(std::strtoul(text.toText().c_str() + 1, nullptr, 16)); }

platform::Filter outlineOf(const Value& color) {
    return {.kind = platform::Filter::Kind::glow, .color = colorOf(color), .blurX = 3, .blurY = 3, .strength = 16};
}

TextStyle styleOf(const Value& row) {
    TextStyle style;
    style.font = row["font"].toText();
    style.size = row["size"].toReal(style.size);
    style.color = colorOf(row["color"]);
    style.wordWrap = !row.has("wordWrap") || row["wordWrap"].isTrue();
    style.multiline = !row.has("multiline") || row["multiline"].isTrue();
    if (row.has("outline")) style.filters.push_back(outlineOf(row["outline"]));
    return style;
}

}  // namespace

void TextUtil::init() {
    library = {};
    Value file;
    try {
        file = readJson(platform::Files::package().readText("config/text_styles.json"));
    } catch (const std::exception& error) {
        Logger::error(std::string("The styles of texts are missing: ") + error.what());
    }
    for (const auto [name, face] : file["faces"].members())
        library.faces[std::string(name)] = {face["family"].toText(), face["bold"].isTrue()};
    for (const auto [name, style] : file["styles"].members()) library.styles[std::string(name)] = styleOf(style);
}

const TextStyle& TextUtil::getTextStyle(std::string_view name) {
    const auto found = library.styles.find(name);
    return found != library.styles.end() ? found->second : library.styles[std::string(defaultStyle)];
}

platform::TextFormat TextUtil::getTextFormat(std::string_view name) {
    const TextStyle& style = getTextStyle(name);
    const Face& face = library.faces[style.font];
    return {.font = face.family, .size = style.size, .color = style.color, .bold = face.bold};
}

void TextUtil::formatTextField(platform::TextField& field, std::string_view name) {
    const TextStyle& style = getTextStyle(name);
    platform::TextFormat format = getTextFormat(name);
    format.align = field.format().align;
    field.setFormat(format);
    field.setFilters(style.filters);
    field.setWordWrap(style.wordWrap);
    field.setMultiline(style.multiline);
}

}  // namespace fern
