/*
 * Turns a font description into glyphs and joins them to an atlas texture. fromObject() fills the
 * glyph table and asks the texture manager for the atlas; an upload of the atlas then runs
 * onAtlasUploaded(), which works out the texture coordinates and announces the font. Until then
 * the glyphs have measures but no coordinates.
 */
#include "lumencore/text/Font.h"

#include "lumencore/Device.h"
#include "lumencore/textures/TextureManager.h"

namespace fern::lumencore {

const Glyph* Font::glyph(char16_t code) const {
    const auto found = glyphs_.find(code);
    return found == glyphs_.end() ? nullptr : &found->second;
}

void Font::fromObject(const Value& description) {
    name_ = description["name"].toText();
    lineHeight_ = description["lineHeight"].toReal();
    baseSize_ = description["base"].toReal(1);
    if (!(baseSize_ > 0)) throw Error("The font '" + name_ + "' has no size.");
    for (const Value& row : description["glyphs"].items())
        glyphs_[char16_t(row[0].toUnsigned())] = {row[1].toInt(), row[2].toInt(), row[3].toInt(), row[4].toInt(),
                                                  row[5].toInt(), row[6].toInt(), row[7].toInt()};
    useAtlas(device_.textureMgr->loadTexture(description["texture"].toText()));
    // An atlas that is already there has sent its event before the font listened, so the font is
    // finished here.
    if (atlas_->isLoaded()) onAtlasUploaded();
}

void Font::requestTexture() {
    if (!atlas_) return;
    const Ref<TextureResource> atlas = device_.textureMgr->loadTexture(atlas_->name());
    // Once the manager has dropped the atlas, its name gives another object, which needs a
    // listener of its own.
    if (atlas != atlas_) useAtlas(atlas);
}

void Font::useAtlas(const Ref<TextureResource>& atlas) {
    atlas_ = atlas;
    atlas_->addListener(TextureResource::TEXTURE_UPLOADED, bind(this, &Font::onAtlasUploaded));
}

void Font::onAtlasUploaded() {
    const double width = atlas_->width(), height = atlas_->height();
    for (auto& [code, glyph] : glyphs_) {
        glyph.uvLeft = glyph.x / width;
        glyph.uvTop = glyph.y / height;
        // A glyph at x 32, 16 wide, in an atlas 256 wide runs from 0.125 to 0.1875.
        glyph.uvRight = (double(glyph.x) + glyph.width) / width;
        glyph.uvBottom = (double(glyph.y) + glyph.height) / height;
    }
    loaded_ = true;
    dispatch(FONT_LOADED);
}

}  // namespace fern::lumencore
