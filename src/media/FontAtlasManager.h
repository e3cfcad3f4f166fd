#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "lumencore/textures/TextureResource.h"

namespace fern {

// Which font atlases the game's language needs, and which characters they lack.
class FontAtlasManager : public Object {
public:
    // The font that stands in for a typeface in this language.
    std::string getFontName(const std::string& sourceName = {}) const;

    // Loads the atlases, and has every text lay itself out anew.
    void setLanguage(std::string_view code);
    // Reads its fonts ahead: a text whose font has not come yet measures nothing.
    void loadFonts() const;
    bool useLatinCharset() const { return useLatinCharset_; }
    // True for texts that only the system's fonts can show.
    bool containsUnsupportedCharacter(std::string_view text) const;
    static bool containsAsianCharacters(std::string_view text);

private:
    void unloadFontAtlas();

    std::vector<Ref<lumencore::TextureResource>> atlases_;
    std::string language_;
    bool useLatinCharset_ = true;
};

}  // namespace fern
