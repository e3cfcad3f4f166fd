/*
 * Draws a text with a platform text field into a texture and works out the quad that shows it. The
 * setters only store values and mark the drawing as out of date, so that many changes cost one
 * drawing. revalidate() then fits the text into the view, by font size and line width, and draws
 * it. The field holds the state between these steps: draw() reads the measures that fitIntoView()
 * has left there.
 */
#include "lumencore/text/NativeText.h"

#include <algorithm>
#include <cmath>

#include "lumencore/Device.h"
#include "lumencore/scene/Node.h"

namespace fern::lumencore {

using platform::Bitmap;
using platform::Filter;
using platform::TextAlign;
using platform::TextField;

namespace {

constexpr double largestSide = 512;  // of the drawing, in units
constexpr double gutter = TextField::gutter;

// With a space of 100 and a size of 40 the alignments 0, 1 and 2 give 0, 30 and 60. It is negative
// for a text larger than its space.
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

void NativeText::setBold(bool bold, double bolder) {
    format_.bold = bold;
    format_.bolder = bolder;
    invalidate();
}

void NativeText::setFontSize(double size) {
    // fontSize_ keeps the size that was asked for, while fitIntoView() may lower format_.size.
    // draw() needs both for their ratio.
    fontSize_ = format_.size = size;
    invalidate();
}

void NativeText::setColor(std::uint32_t color, double alpha) {
    format_.color = color;
    format_.alpha = alpha;
    invalidate();
}

void NativeText::setFilter(const std::optional<Filter>& filter) {
    filter_ = filter;
    invalidate();
}

void NativeText::setMultiline(bool multiline) {
    field_->setMultiline(multiline);
    field_->setWordWrap(multiline);
    invalidate();
}

double NativeText::textWidth() {
    // The field's measures are stale after a change, so it is fitted first. The drawing remains
    // due, as drawnContext_ stays 0.
    if (drawnContext_ == 0) fitIntoView();
    return field_->textWidth();
}

// A window that grows as it opens has it drawn once or twice, not in every frame.
void NativeText::revalidate() {
    constexpr double sharpest = 3;
    // Whole steps from 1 to 3 that never go down: a scale of 1.05 still gives 1, 1.2 gives 2, and
    // a later 0.5 keeps the 2. The lower bound cannot pass the upper one, which std::clamp
    // requires.
    const double wanted = std::clamp(std::ceil(node()->derivedScaleX() - 0.1), sharpness_, sharpest);
    if (drawnContext_ == device_.contextNumber() && wanted == sharpness_) return;
    drawnContext_ = device_.contextNumber();
    sharpness_ = wanted;

    fitIntoView();
    draw();
}

// In the same way as `Text`, beside which it stands.
void NativeText::fitIntoView() {
    constexpr double shrinking = 0.9;
    // Sets the full width again, since balanceLines() may have narrowed the field for the text
    // before. The gutters come on top, so that the letters have the whole view.
    field_->setSize(viewWidth() + 2 * gutter, viewHeight() + 2 * gutter);
    setSize(format_.size);
    if (downscaleToViewSize_) {
        // A smaller size can also save lines, so the height does not follow from the size and has
        // to be tried out.
        while (field_->lineCount() > 1 && field_->textHeight() > viewHeight() && format_.size > 1)
            setSize(format_.size * shrinking);
        // What is still too large shrinks in one step: 150 wide in a view of 100 gives 1.5, and
        // size 30 becomes 20. A view without a width or height gives no finite quotient and leaves
        // the size alone.
        const double excess = std::max(field_->textWidth() / viewWidth(), field_->textHeight() / viewHeight());
        if (excess > 1 && std::isfinite(excess)) setSize(format_.size / excess);
    }
    if (field_->lineCount() > 1) balanceLines();
}

void NativeText::setSize(double size) {
    format_.size = size;
    field_->setFormat(format_);
}

// As narrow as they can be without another line.
void NativeText::balanceLines() {
    constexpr double precision = 4;
    const int lines = field_->lineCount();
    const auto setWidth = [&](double width) { field_->setSize(width + 2 * gutter, field_->boxHeight()); };
    double tooNarrow = 0, wideEnough = viewWidth();
    // Halves the range between a width that adds a line and one that does not. From a view width
    // of 200 it takes six tries to come below 4.
    while (wideEnough - tooNarrow > precision) {
        const double middle = (tooNarrow + wideEnough) / 2;
        setWidth(middle);
        (field_->lineCount() > lines ? tooNarrow : wideEnough) = middle;
    }
    // The last try may have been too narrow, so the field is set back to the best width.
    setWidth(wideEnough);
}

// With room around the letters for what reaches beyond them, such as an outline.
void NativeText::draw() {
    const double width = field_->textWidth(), height = field_->textHeight();
    // Nothing visible, so the texture is let go instead of making a bitmap without a side.
    if (width < 1 || height < 1) return texture_->dispose();

    std::vector<Filter> filters;
    if (filter_) {
        filters.push_back(*filter_);
        // At size 15 instead of 20 a blur of 4 becomes 3, so that an outline keeps its proportion
        // to the letters.
        filters[0].blurX *= format_.size / fontSize_;
        filters[0].blurY *= format_.size / fontSize_;
    }
    field_->setFilters(filters);

    const double edge = std::ceil(std::max(gutter, platform::filterReach(filters)));
    const double left = margin(horizontalAlignment_, viewWidth(), width);
    const double top = margin(verticalAlignment_, viewHeight(), height);
    // The texture begins and ends at whole texels, so the quad does too.
    quad_ = {std::floor(left) - edge, std::floor(top) - edge, std::ceil(left + width) + edge,
             std::ceil(top + height) + edge};
    // Sides beyond the limit lose resolution, not size: a quad 1024 units long at sharpness 2 is
    // drawn at scale 1.
    const double scale =
        sharpness_ * std::min(1.0, largestSide / std::max(quad_.right - quad_.left, quad_.bottom - quad_.top));

    const Ref<Bitmap> drawing = make<Bitmap>(int(std::ceil((quad_.right - quad_.left) * scale)),
                                             int(std::ceil((quad_.bottom - quad_.top) * scale)));
    // The field aligns the text within its own box, so its letters begin at gutter + indent. The
    // matrix takes that off and moves them to their place in the quad, which balanced lines, in a
    // box narrower than the view, would otherwise miss.
    const double indent = margin(horizontalAlignment_, std::max(field_->boxWidth() - 2 * gutter, width), width);
    drawing->draw(*field_, {scale, 0, 0, scale, (left - indent - gutter - quad_.left) * scale,
                            (top - gutter - quad_.top) * scale});
    // The bitmap's sides were rounded up, so the quad grows with them, or the drawing would be
    // squeezed. At scale 1.5 a side of 101 units takes 152 texels, which are 101.33 units.
    quad_.right = quad_.left + drawing->width() / scale;
    quad_.bottom = quad_.top + drawing->height() / scale;
    texture_->loadFromBitmapData(drawing);
}

}  // namespace fern::lumencore
