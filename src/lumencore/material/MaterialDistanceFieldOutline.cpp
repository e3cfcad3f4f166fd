/*
 * Keeps the shader's twelve constants up to date whenever a setting changes, so that bind only has
 * to hand them over. The first four hold the edges, the rest the two colours.
 */
#include "lumencore/material/MaterialDistanceFieldOutline.h"

#include <algorithm>

#include "lumencore/Device.h"
#include "lumencore/material/ShaderManager.h"

namespace fern::lumencore {

void MaterialDistanceFieldOutline::bind(Device& device, const RenderBatch& batch) {
    Material::bind(device, batch, *device.shaderMgr->distanceFieldOutline, constants_);
}

void MaterialDistanceFieldOutline::setColor(std::uint32_t color) {
    color_ = color;
    writeColor(FILL, color_);
}

void MaterialDistanceFieldOutline::setOutlineColor(std::uint32_t color) {
    outlineColor_ = color;
    writeColor(OUTLINE, outlineColor_);
}

void MaterialDistanceFieldOutline::setOutlineWidth(double width) {
    outlineWidth_ = width;
    updateEdges();
}

void MaterialDistanceFieldOutline::setSmoothing(double smoothing) {
    smoothing_ = smoothing;
    updateEdges();
}

void MaterialDistanceFieldOutline::setAlpha(double alpha) {
    // Setting 1 on a new material keeps its initial white. Any other alpha writes both stored
    // colours, which start as black.
    if (alpha == alpha_) return;
    alpha_ = alpha;
    writeColor(FILL, color_);
    writeColor(OUTLINE, outlineColor_);
}

bool MaterialDistanceFieldOutline::drawsLike(const MaterialDistanceFieldOutline& other) const {
    // Compares what the shader receives: alphas of 0.5 and 0.501 both become 127/255 and count as
    // alike.
    return std::ranges::equal(constants_, other.constants_);
}

void MaterialDistanceFieldOutline::writeColor(int place, std::uint32_t color) {
    // Red comes first: 0xFF8000 gives 1, 128/255 and 0.
    for (int channel = 0; channel < 3; ++channel)
        constants_[place + channel] = float(color >> (16 - channel * 8) & 0xff) / 255;
    constants_[place + 3] = float(int(alpha_ * 255)) / 255;
}

void MaterialDistanceFieldOutline::updateEdges() {
    constants_[1] = float(EDGE + smoothing_);
    // A width of -1 puts this edge at 1.45, which no texel reaches, so no outline appears.
    constants_[2] = float(EDGE - outlineWidth_);
}

}  // namespace fern::lumencore
