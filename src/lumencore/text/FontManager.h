#pragma once

#include <string>
#include <unordered_map>

#include "lumencore/text/Font.h"

namespace fern::lumencore {

// The fonts by name. A font is read when it is first asked for, and kept.
class FontManager : public Object {
public:
    explicit FontManager(Device& device) : device_(device) {}
    void init();  // for every new GPU context

    // The library: for each font and device profile the path of its description.
    void loadFontsConfigFromObject(const Value& library);

    // Perhaps not loaded yet. Throws for a font that the library does not serve.
    Ref<Font> getFont(const std::string& name);

    // A small one that needs no files.
    const Ref<Font>& debugFont() const { return debugFont_; }

private:
    void onFileRead(const std::string& loaderName, const Ref<Font>& font);

    Device& device_;
    std::unordered_map<std::string, std::string> library_;
    std::unordered_map<std::string, Ref<Font>> fonts_;
    Ref<Font> debugFont_;
};

}  // namespace fern::lumencore
