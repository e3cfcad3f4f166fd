#pragma once

#include <optional>

#include "lumencore/material/Material.h"
#include "lumencore/scene/Renderable.h"
#include "lumencore/textures/UncompressedTextureResource.h"
#include "platform/stage/TextField.h"

namespace fern::lumencore {

// A text in the system's fonts, for characters that the game's own fonts lack. It is drawn into a texture of its own
// when it is next shown after a change. Touches pass through it.
class NativeText : public Renderable {
public:
    NativeText(Device& device, const Ref<Material>& material);

    Ref<Material> material;
    double alpha = 1;  // times that of its node

    const std::string& text() const { return field_->text(); }
    void setText(const std::string& text);

    // The box that it is placed in.
    double viewWidth() const { return bounds_.right; }
    double viewHeight() const { return bounds_.bottom; }
    void setViewWidth(double width);
    void setViewHeight(double height);
    void setHorizontalAlignment(int alignment);  // 0 left, 1 centre, 2 right
    void setVerticalAlignment(int alignment);    // 0 top, 1 centre, 2 bottom
    // Lowers the font size when the text is too large. It stays lowered until it is set again.
    void setDownscaleToViewSize(bool downscale);

    void setFontFamily(const std::string& family);  // empty for the system's own
    void setBold(bool bold, double bolder = 0);
    void setFontSize(double size);
    void setColor(std::uint32_t color, double alpha = 1);
    void setFilter(const std::optional<platform::Filter>& filter);
    void setMultiline(bool multiline);  // words that do not fit move to the next line

    double textWidth();

    void dispose() { texture_->dispose(); }

    const Bounds& getBounds() override { return bounds_; }

    // --- For the renderer

    void revalidate();  // draws the texture when it is out of date
    const Ref<UncompressedTextureResource>& textureResource() const { return texture_; }
    const Bounds& quad() const { return quad_; }  // shows the whole texture

private:
    void invalidate() { drawnContext_ = 0; }
    void setSize(double size);
    void fitIntoView();
    void balanceLines();
    void draw();

    Device& device_;
    Ref<UncompressedTextureResource> texture_;
    Ref<platform::TextField> field_;
    platform::TextFormat format_;
    int horizontalAlignment_ = 0;
    int verticalAlignment_ = 0;
    bool downscaleToViewSize_ = false;
    std::optional<platform::Filter> filter_;  // shrinks with the letters when they do not fit
    double fontSize_ = 12;
    int drawnContext_ = 0;  // the GPU context that has the drawing; 0 when it is out of date
    double sharpness_ = 1;  // how many of its pixels lie along a unit
    Bounds bounds_;
    Bounds quad_;
};

}  // namespace fern::lumencore
