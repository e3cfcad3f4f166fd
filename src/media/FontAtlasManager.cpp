/*
 * Chooses the font atlases for a language and tells which texts they cannot show. setLanguage
 * comes first: it sets language_, from which getFontName derives the font, and useLatinCharset_,
 * on which the check of characters depends. Chinese, Japanese and Korean have one font each, which
 * replaces every typeface; other languages use the Latin atlases.
 */
#include "media/FontAtlasManager.h"

#include <algorithm>

#include "core/G.h"
#include "gui/widgets/GUITextField.h"
#include "lumencore/Device.h"
#include "lumencore/text/FontManager.h"
#include "lumencore/textures/TextureManager.h"
#include "platform/base/Utf.h"

namespace fern {

namespace {

// Beyond the first 256 characters: letters of other Latin alphabets, Cyrillic, and some signs.
bool isSupportedLatin(char16_t code) {
    struct Range {
        char16_t first, last;
    };
    constexpr Range ranges[] = {{260, 263},   {280, 281},   {321, 324},   {337, 339},   {346, 347},  {376, 380},
                                {1024, 1119}, {8212, 8212}, {8220, 8221}, {8364, 8364}, {8776, 8776}};
    return std::any_of(std::begin(ranges), std::end(ranges),
                       [=](Range range) { return code >= range.first && code <= range.last; });
}

}  // namespace

std::string FontAtlasManager::getFontName(const std::string& sourceName) const {
    if (language_ == "zh_zh") return "ZH";
    if (language_ == "jp_jp") return "JP";
    if (language_ == "ko_ko") return "KO";
    // Without an argument this is empty, which setLanguage takes as the sign for Latin.
    return sourceName;
}

void FontAtlasManager::setLanguage(std::string_view code) {
    // Codes are compared in lower case, so "ZH_ZH" after "zh_zh" unloads nothing.
    if (const std::string language = toLower(code); language != language_) {
        unloadFontAtlas();
        language_ = language;
    }
    // Needs the new language_: "zh_zh" gives "ZH" and the atlas "fnt_zh", while "en" gives an
    // empty name and the two Latin atlases.
    const std::string font = getFontName();
    useLatinCharset_ = font.empty();
    atlases_.clear();  // a rebuilt game names the same ones again
    if (useLatinCharset_)
        for (const char* atlas : {"avenir.png", "grobold.png"})
            atlases_.push_back(G::device->textureMgr->loadTexture(atlas));
    else
        atlases_.push_back(G::device->textureMgr->loadTexture("fnt_" + toLower(font)));
    // Comes last, so that texts are laid out with the new language's settings.
    GUITextField::revalidateAll();
}

void FontAtlasManager::loadFonts() const {
    for (const char* font : {"avenir_heavy_condensed", "avenir_medium_condensed", "grobold"})
        G::device->fontMgr->getFont(getFontName(font));
}

void FontAtlasManager::unloadFontAtlas() {
    for (const auto& atlas : atlases_) G::device->textureMgr->disposeTexture(atlas->name());
    atlases_.clear();
}

bool FontAtlasManager::containsUnsupportedCharacter(std::string_view text) const {
    // Outside Latin a single character below 255 is enough for true, such as the digit 1 with code
    // 49.
    if (useLatinCharset_) return containsAsianCharacters(text);
    const std::u16string characters = toUtf16(text);
    return std::any_of(characters.begin(), characters.end(), [](char16_t code) { return code < 255; });
}

bool FontAtlasManager::containsAsianCharacters(std::string_view text) {
    const std::u16string characters = toUtf16(text);
    // Goes by exclusion: any code above 255 outside the ranges counts, even if it is not Asian.
    // The euro sign, 8364, is listed and passes; 20013, a Chinese character, does not. Characters
    // beyond 65535 arrive as two surrogates, which are not listed either.
    return std::any_of(characters.begin(), characters.end(),
                       [](char16_t code) { return code > 255 && !isSupportedLatin(code); });
}

}  // namespace fern
