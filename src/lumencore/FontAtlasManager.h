#pragma once

#include <string_view>

#include "platform/base/Object.h"

namespace fern::lumencore {

// Placeholder: the font atlases of a language.
class FontAtlasManager : public Object {
public:
    void setLanguage(std::string_view) {}
    void unloadFontAtlas() {}
};

}  // namespace fern::lumencore
