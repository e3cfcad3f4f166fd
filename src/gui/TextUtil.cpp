/*
 * Reads fonts and text styles from the package's JSON once and answers for them by name from then
 * on. `init` fills the library that all lookups share, so it has to run before them and before
 * `loadFaces`. A style names a font of the renderer; `getTextFormat` turns that into a family of
 * the system through the faces, and `formatTextField` puts the result on a field.
 */
#include "gui/TextUtil.h"

#include <map>

#include "core/G.h"
#include "core/log/Logger.h"
#include "core/PerGame.h"
#include "platform/io/Files.h"
#include "platform/io/Formats.h"
#include "platform/stage/Bitmap.h"
#include "platform/stage/TextField.h"

namespace fern {

namespace {

struct Face {
    std::string family;
    bool bold;
    double bolder;  // see `platform::TextFormat`
};

struct Library {
    std::map<std::string, Face, std::less<>> faces;  // of the system, by the renderer's font
    std::map<std::string, TextStyle, std::less<>> styles;
};
Library& library = perGame<Library>();

// Skips the first character and reads the rest as hexadecimal: "#ff8000" gives 0xff8000.
std::uint32_t colorOf(const Value& text) { return std::uint32_t(std::strtoul(text.toText().c_str() + 1, nullptr, 16)); }

// As thick as that of the renderer's fonts.
platform::Filter outlineOf(const Value& color, double size) {
    // The blur grows with the letters: size 24 gets 3 each way.
    return {.color = colorOf(color), .blurX = size / 8, .blurY = size / 8, .strength = 16, .passes = 3};
}

// A row goes by its kind of letters, where it does not say otherwise.
TextStyle styleOf(const Value& letters, const Value& own) {
    // Several styles may name the same letters, so the row's own members are set on a clone.
    Value row = letters.isObject() ? letters.clone() : Value::object();
    for (const auto [name, member] : own.members()) row.set(name, member);

    TextStyle style;
    style.font = row["font"].toText();
    style.size = row["size"].toReal(style.size);
    style.color = colorOf(row["color"]);
    style.wordWrap = !row.has("wordWrap") || row["wordWrap"].isTrue();
    style.multiline = !row.has("multiline") || row["multiline"].isTrue();
    if (row.has("outline")) style.filters.push_back(outlineOf(row["outline"], style.size));
    return style;
}

}  // namespace

void TextUtil::init() {
    // Starts empty, so that a repeated call keeps no names that have left the JSON.
    library = {};
    Value file;
    try {
        file = readJson(platform::Files::package().readText("config/text_styles.json"));
    } catch (const std::exception& error) {
        Logger::error(std::string("The styles of texts are missing: ") + error.what());
    }
    for (const auto [name, face] : file["faces"].members())
        library.faces[std::string(name)] = {face["family"].toText(), face["bold"].isTrue(), face["bolder"].toReal()};
    for (const auto [name, style] : file["styles"].members())
        library.styles[std::string(name)] = styleOf(file["letters"][style["letters"].text()], style);
}

bool TextUtil::hasStyle(std::string_view name) { return library.styles.contains(name); }

// The reference points into the library: do not keep it across another `init`.
const TextStyle& TextUtil::getTextStyle(std::string_view name) {
    static const TextStyle plain;
    if (const auto found = library.styles.find(name); found != library.styles.end()) return found->second;
    if (library.styles.empty()) return plain;  // the loss of the library has been reported
    G::handleContentError("missing_text_style", {{"name", name}});
    // The check ends the recursion after one step, even when the default style is missing too.
    return hasStyle(DEFAULT_STYLE) ? getTextStyle(DEFAULT_STYLE) : plain;
}

void TextUtil::loadFaces() {
    // Drawing a letter into a bitmap that is thrown away makes the platform load the font.
    const auto load = [](const Face& face, const char* letters) {
        const auto field = make<platform::TextField>();
        field->setFormat({.font = face.family, .bold = face.bold});
        field->setText(letters);
        make<platform::Bitmap>(8, 8)->draw(*field, {});
    };
    for (const auto& [name, face] : library.faces) load(face, "A");
    load({"", false}, "A");         // the device's own, for typing
    load({"", true}, "Aさ森민لम");  // and for the names of players: each script has a file
}

platform::TextFormat TextUtil::getTextFormat(std::string_view name) {
    const TextStyle& style = getTextStyle(name);
    // For an unknown font, `[]` inserts an empty face: no family, not bold.
    const Face& face = library.faces[style.font];
    return {.font = face.family, .size = style.size, .color = style.color, .bold = face.bold, .bolder = face.bolder};
}

void TextUtil::formatTextField(platform::TextField& field, std::string_view name) {
    const TextStyle& style = getTextStyle(name);
    platform::TextFormat format = getTextFormat(name);
    // A style has no alignment, and `setFormat` replaces the whole format, so the field's own is
    // carried over.
    format.align = field.format().align;
    field.setFormat(format);
    field.setFilters(style.filters);
    field.setWordWrap(style.wordWrap);
    field.setMultiline(style.multiline);
}

}  // namespace fern
