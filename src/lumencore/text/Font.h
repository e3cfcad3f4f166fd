#pragma once

#include <string>
#include <unordered_map>

#include "lumencore/textures/TextureResource.h"
#include "platform/base/Value.h"

namespace fern::lumencore {

class Device;

// A character's place in the atlas, and its measures at the font's base size.
struct Glyph {
    int x = 0, y = 0, width = 0, height = 0;  // texels
    int xoffset = 0, yoffset = 0;             // from the pen to the top left corner
    int xadvance = 0;                         // of the pen
    double uvLeft = 0, uvTop = 0, uvRight = 0, uvBottom = 0;
};

// Characters from an atlas texture. Usable once both the description and the atlas have been read.
//
// Event: "font_loaded", again after every new upload of the atlas.
class Font : public Notifier {
public:
    static constexpr EventType FONT_LOADED = "font_loaded";

    explicit Font(Device& device) : device_(device) {}

    const std::string& name() const { return name_; }
    double lineHeight() const { return lineHeight_; }
    double baseSize() const { return baseSize_; }  // the size at which the glyphs are measured
    bool isLoaded() const { return loaded_; }
    const Ref<TextureResource>& atlas() const { return atlas_; }
    const Glyph* glyph(char16_t code) const;  // null when the font has none

    // Takes over a font description.
    void fromObject(const Value& description);
    // Asks for the atlas again, in case that it was freed.
    void requestTexture();

private:
    void useAtlas(const Ref<TextureResource>& atlas);
    void onAtlasUploaded();

    Device& device_;
    std::string name_;
    double lineHeight_ = 0;
    double baseSize_ = 1;
    std::unordered_map<char16_t, Glyph> glyphs_;
    Ref<TextureResource> atlas_;
    bool loaded_ = false;
};

}  // namespace fern::lumencore
