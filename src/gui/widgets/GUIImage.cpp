/*
 * Shows a picture in design pixels although its texture may be packed at another scale. The
 * owner's scale stays in scale_, while the node gets it divided by assetScale_; offsets and crops
 * are multiplied by assetScale_ instead. getImageRect records the original size with which
 * shrinking, corners and getUVs compute, so for a new picture it has to run before getUVs.
 */
#include "gui/widgets/GUIImage.h"

#include <algorithm>
#include <cmath>

#include "gui/pictures/GUIAssets.h"
#include "lumencore/scene/Image.h"

namespace fern {

void GUIImage::setScaleX(double scale) {
    scale_.x = scale;
    // At an asset scale of 2, an owner's scale of 1 gives the node 0.5.
    node->setScaleX(scale / assetScale_.x);
    shapeCorners();
}

void GUIImage::setScaleY(double scale) {
    scale_.y = scale;
    node->setScaleY(scale / assetScale_.y);
    shapeCorners();
}

void GUIImage::setAssetScale(Point scale) {
    assetScale_ = scale;
    // The qualified calls run these setters even where a subclass overrides them.
    GUIImage::setScaleX(scale_.x);
    GUIImage::setScaleY(scale_.y);
}

// --- Shape

Rectangle GUIImage::getImageRect(double width, double height) {
    if (center) {
        offsetX = -std::ceil(width / 2 / assetScale_.x);
        offsetY = -std::ceil(height / 2 / assetScale_.y);
    }
    // Has to be set before the next two calls, which both compute from it.
    originalSize_ = {width / assetScale_.x, height / assetScale_.y};
    shrinkIntoBox();
    shapeCorners();
    const double shownHeight = cropHeight_ ? *cropHeight_ * assetScale_.y : height;
    // Cropping keeps the lower edge in place: at an asset scale of 1, a height of 100 cropped to
    // 30 moves the top down by 70.
    return {std::floor(offsetX * assetScale_.x), std::floor(offsetY * assetScale_.y) + height - shownHeight,
            cropWidth_ ? *cropWidth_ * assetScale_.x : width, shownHeight};
}

void GUIImage::shapeCorners() {
    if (!image_ || corner == 0 || scale_.x == 0 || scale_.y == 0) return;
    const double width = originalSize_.x * std::abs(scale_.x), height = originalSize_.y * std::abs(scale_.y);
    // A corner takes at most half of either side: a size of 20 stays 20 on a picture 300 by 300,
    // but becomes 15 on one 30 wide.
    const double shown = std::min({corner, width / 2, height / 2});
    image_->setCornerShares({shown / width, shown / height}, cornerShare);
}

Rectangle GUIImage::getUVs() const {
    Rectangle uv = uv_;
    if (cropWidth_) uv.width *= *cropWidth_ / originalSize_.x;
    if (cropHeight_) uv.height *= *cropHeight_ / originalSize_.y;
    // Skips the upper part that was cut off, to match the lowered top in getImageRect.
    uv.y += uv_.height - uv.height;
    return uv;
}

void GUIImage::cropWidth(double width) {
    cropWidth_ = std::max(0.0, width);
    updateImage();
}

void GUIImage::cropHeight(double height) {
    cropHeight_ = std::max(0.0, height);
    updateImage();
}

void GUIImage::setMaxSize(int width, int height) {
    maxWidth_ = width;
    maxHeight_ = height;
    if (image_) shrinkIntoBox();
}

void GUIImage::shrinkIntoBox() {
    // Without a picture this is not a number, so the comparison fails and nothing changes. A
    // picture 400 wide in a box 100 wide gets 0.25; a smaller one is not enlarged.
    const double fit = std::min(maxWidth_ / originalSize_.x, maxHeight_ / originalSize_.y);
    if (fit < 1) setScale(fit);
}

void GUIImage::setVerticesAlpha(double topLeft, double bottomLeft, double bottomRight, double topRight) {
    cornerAlphas_ = {topLeft, bottomLeft, bottomRight, topRight};
    if (image_) image_->setVerticesAlpha(topLeft, bottomLeft, bottomRight, topRight);
}

void GUIImage::extendHitmask(double margin) {
    hitmaskThickness_ = margin;
    applyHitmask();
    imageCreated.add(bind(this, &GUIImage::applyHitmask));
}

void GUIImage::applyHitmask() {
    if (image_) image_->getHitmask()->setThickness(hitmaskThickness_ * assetScale_.x);
}

// --- Measures

std::optional<Rectangle> GUIImage::localBounds() const {
    if (!image_) return {};
    const lumencore::Bounds& quad = image_->getBounds();
    // The quad is in packed pixels, so the node's scale applies here and not scale_.
    return Matrix{.a = node->scaleX(), .d = node->scaleY()}.apply(
        Rectangle{quad.left, quad.top, quad.width(), quad.height()});
}

std::optional<Rectangle> GUIImage::getBounds() const {
    if (!image_) return {};
    // The derived scale is not a number until a frame has drawn the picture; until then the node's
    // own scale has to do.
    const bool wasDrawn = !std::isnan(derivedScaleX());
    const double across = wasDrawn ? derivedScaleX() : node->scaleX();
    const double down = wasDrawn ? derivedScaleY() : node->scaleY();
    const double width = std::round(image_->width() * across), height = std::round(image_->height() * down);
    // A mirrored picture reaches back from its corner.
    return Rectangle{std::floor(derivedX() + offsetX * across * assetScale_.x) + std::min(width, 0.0),
                     std::floor(derivedY() + offsetY * down * assetScale_.y) + std::min(height, 0.0), std::abs(width),
                     std::abs(height)};
}

void GUIImage::reloadTextures() { GUIAssets::reloadAsset(*this); }

}  // namespace fern
