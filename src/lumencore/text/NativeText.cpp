#include "lumencore/text/NativeText.h"

#include <algorithm>
#include <cmath>

#include "lumencore/Device.h"

namespace fern::lumencore {

using platform::Bitmap;
using platform::Filter;
using platform::TextAlign;
using platform::TextField;

namespace {

constexpr double largestSide = 512;  // of the drawing
constexpr double room = 1.1;         // for what reaches beyond the letters, such as a glow

double margin(int alignment, double space, double size) { return (space - size) * alignment / 2; }

}  // namespace

NativeText::NativeText(Device& device, const Ref<Material>& material)
    : Renderable(Kind::nativeText), material(material), device_(device),
      texture_(make<UncompressedTextureResource>(device)), field_(make<TextField>()) {
    texture_->initAsUnloaded();
}

void NativeText::setText(const std::string& text) {
    if (text == field_->text()) return;
    field_->setText(text);
    invalidate();
}

void NativeText::setViewWidth(double width) {
    bounds_.right = width;
    invalidate();
}

void NativeText::setViewHeight(double height) {
    bounds_.bottom = height;
    invalidate();
}

void NativeText::setHorizontalAlignment(int alignment) {
    constexpr TextAlign sides[] = {TextAlign::left, TextAlign::center, TextAlign::right};
    horizontalAlignment_ = std::clamp(alignment, 0, 2);
    format_.align = sides[horizontalAlignment_];
    invalidate();
}

void NativeText::setVerticalAlignment(int alignment) {
    verticalAlignment_ = std::clamp(alignment, 0, 2);
    invalidate();
}

void NativeText::setDownscaleToViewSize(bool downscale) {
    downscaleToViewSize_ = downscale;
    invalidate();
}

void NativeText::setFontFamily(const std::string& family) {
    format_.font = family;
    invalidate();
}

void NativeText::setBold(bool bold) {
    format_.bold = bold;
    invalidate();
}

void NativeText::setFontSize(double size) {
    format_.size = size;
    invalidate();
}

void NativeText::setColor(std::uint32_t color, double alpha) {
    format_.color = color;
    format_.alpha = alpha;
    invalidate();
}

void NativeText::setFilter(const std::optional<Filter>& filter) {
    field_->setFilters(filter ? std::vector{*filter} : std::vector<Filter>());
    invalidate();
}

void NativeText::revalidate() {
    if (drawnContext_ == device_.contextNumber()) return;
    drawnContext_ = device_.contextNumber();

    measure();
    const double excess = std::max(measuredWidth_ / viewWidth(), measuredHeight_ / viewHeight());
    if (downscaleToViewSize_ && excess > 1 && std::isfinite(excess)) {
        format_.size /= excess;
        measure();
    }
    field_->setSize(viewWidth(), viewHeight());

    const double left = margin(horizontalAlignment_, viewWidth(), measuredWidth_);
    const double top = margin(verticalAlignment_, viewHeight(), measuredHeight_);
    quad_ = {left, top, left + measuredWidth_, top + measuredHeight_};
    draw();
}

void NativeText::measure() {
    field_->setFormat(format_);
    measuredWidth_ = field_->textWidth() * room;
    measuredHeight_ = field_->textHeight() * room;
}

void NativeText::draw() {
    const double scale = std::min(1.0, largestSide / measuredWidth_);
    const double width = std::ceil(measuredWidth_ * scale);
    const double height = std::ceil(std::min(measuredHeight_ * scale, largestSide));
    if (width < 1 || height < 1) return texture_->dispose();

    const Ref<Bitmap> drawing = make<Bitmap>(int(width), int(height));
    drawing->draw(*field_, {scale, 0, 0, scale, -quad_.left * scale, 0});
    // The texture ends at whole texels, so the quad does too.
    quad_.right = quad_.left + width / scale;
    quad_.bottom = quad_.top + height / scale;
    texture_->loadFromBitmapData(drawing);
}

}  // namespace fern::lumencore
