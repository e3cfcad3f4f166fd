#pragma once

#include "lumencore/material/Material.h"

namespace fern::lumencore {

// Letters from a texture that holds distances to their edge, with an outline. Each text has one of its own.
//
// Vertices with an alpha of 1 show the letters, those with 0 the outline. So all outlines of a text can lie below all
// of its letters.
class MaterialDistanceFieldOutline : public Material {
public:
    void bind(Device& device, const RenderBatch& batch) override;

    std::uint32_t color() const { return color_; }  // 0xRRGGBB
    std::uint32_t outlineColor() const { return outlineColor_; }
    double outlineWidth() const { return outlineWidth_; }
    double smoothing() const { return smoothing_; }
    void setColor(std::uint32_t color);
    void setOutlineColor(std::uint32_t color);
    void setOutlineWidth(double width);  // in distances; -1 for none
    void setSmoothing(double smoothing);
    void setAlpha(double alpha);  // of the whole text
    bool hasOutline() const { return outlineWidth_ >= 0 && constants_[OUTLINE + 3] > 0; }
    bool drawsLike(const MaterialDistanceFieldOutline& other) const;

private:
    static constexpr double EDGE = 0.45;  // the distance at which a letter ends
    // Places of the colours in the constants, after the edges.
    static constexpr int FILL = 4;
    static constexpr int OUTLINE = 8;

    void writeColor(int place, std::uint32_t color);
    void updateEdges();

    std::uint32_t color_ = 0;
    std::uint32_t outlineColor_ = 0;
    double outlineWidth_ = 0.2;
    double smoothing_ = 0.08;
    double alpha_ = 1;
    // White without an outline, until a colour or the opacity is set.
    float constants_[12] = {0.45F, 0.53F, 0.25F, 0, 1, 1, 1, 1, 0, 0, 0, 0};
};

}  // namespace fern::lumencore
