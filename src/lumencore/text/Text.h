#pragma once

#include <algorithm>
#include <limits>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "lumencore/material/MaterialDistanceFieldOutline.h"
#include "lumencore/scene/Hitmask.h"
#include "lumencore/scene/Renderable.h"
#include "lumencore/text/Font.h"
#include "platform/stage/Geometry.h"

namespace fern::lumencore {

// A text in a font of the game, laid out in a box. Every change lays it out anew. Indexes count UTF-16 units.
//
// The box is set before anything is wrapped, aligned to the right or the bottom, centred, or made to fit.
class Text : public Renderable {
public:
    enum Alignment { LEFT = 0, TOP = 0, CENTER = 1, RIGHT = 2, BOTTOM = 2 };

    // One character as it is drawn: the top left corner of its glyph.
    struct Character {
        const Glyph* glyph = nullptr;  // null for one that the font lacks
        double x = 0;
        double y = 0;
    };

    explicit Text(const Ref<MaterialDistanceFieldOutline>& material);

    Ref<MaterialDistanceFieldOutline> material;
    bool wordWrap = false;  // from the next layout on

    const Ref<Font>& font() const { return font_; }
    std::string text() const;
    double fontSize() const { return fontSize_; }
    double widthLimit() const { return widthLimit_; }
    double heightLimit() const { return heightLimit_; }
    bool downscaleToLimits() const { return downscaleToLimits_; }
    bool upscaleToLimits() const { return upscaleToLimits_; }  // when it may also grow to fit
    int horizontalAlignment() const { return horizontalAlignment_; }
    int verticalAlignment() const { return verticalAlignment_; }

    void setFont(const Ref<Font>& font);
    void setText(std::string_view text);
    void setFontSize(double points) { change(fontSize_, points); }
    void setWidthLimit(double width) { change(widthLimit_, std::max(width, 0.0)); }
    void setHeightLimit(double height) { change(heightLimit_, std::max(height, 0.0)); }
    void setDownscaleToLimits(bool downscale) { change(downscaleToLimits_, downscale); }
    void setUpscaleToLimits(bool upscale) { change(upscaleToLimits_, upscale); }
    void setHorizontalAlignment(int alignment) { change(horizontalAlignment_, alignment); }
    void setVerticalAlignment(int alignment) { change(verticalAlignment_, alignment); }

    int numLines() const { return numLines_; }
    // As wide as the pen moves on, as high as the glyph; without a size when the font lacks the character.
    Rectangle getCharBoundaries(int index) const;
    double getCharacterX(int index) const { return characters_.at(std::size_t(index)).x; }
    double getCharacterY(int index) const { return characters_.at(std::size_t(index)).y; }

    const Bounds& getBounds() override { return bounds_; }
    Hitmask* getHitmask() override { return &hitmask_; }

    // --- For the renderer

    std::span<const Character> characters() const { return characters_; }
    double glyphScale() const { return glyphScale_; }

private:
    class Pass;

    template<class T>
    void change(T& field, T value) {
        if (field == value) return;
        field = value;
        layOut();
    }
    void layOut();
    void balance(std::optional<Pass>& pass, double scale);
    void place(double width, double height, double fit);

    Ref<Font> font_;
    std::u16string text_;
    double fontSize_ = 1;
    double widthLimit_ = std::numeric_limits<double>::quiet_NaN();
    double heightLimit_ = std::numeric_limits<double>::quiet_NaN();
    bool downscaleToLimits_ = false;
    bool upscaleToLimits_ = false;
    int horizontalAlignment_ = LEFT;
    int verticalAlignment_ = TOP;

    std::vector<Character> characters_;
    double glyphScale_ = 1;
    int numLines_ = 0;
    bool wasWrapped_ = false;  // the last layout has broken lines
    Bounds bounds_{0, 0, 1, 1};
    Hitmask hitmask_;
};

}  // namespace fern::lumencore
