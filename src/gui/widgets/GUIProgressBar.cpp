/*
 * Draws a bar by cropping its fill picture to the share that the value has reached between min and
 * max. The constructor requests the background, whose arrival runs build; build stacks background,
 * fill and label, and update does nothing until the fill has its own picture.
 */
#include "gui/widgets/GUIProgressBar.h"

#include <algorithm>
#include <cmath>

#include "gui/pictures/GUIAssets.h"
#include "gui/widgets/GUITextField.h"
#include "platform/base/Utf.h"

namespace fern {

GUIProgressBar::GUIProgressBar(std::string_view style, double width, double height, double value, double min,
                               double max, std::string_view text, std::string_view textStyle)
    : ProgressWidget(make<GUITextField>(textStyle, width, height, toUpper(text)), value, min, max) {
    label->setPosition(-width / 2, -height / 2 + 4);
    const std::string name(style);
    GUIAssets::loadAssetToRenderer(*background_, name + "_bg", bind(this, &GUIProgressBar::build, name));
}

GUIProgressBar::~GUIProgressBar() = default;

void GUIProgressBar::build(const std::string& style) {
    // The background may come after the bar has been disposed of.
    if (isDisposed()) return;
    addChildAt(background_, 0);
    fill_ = GUIAssets::getAsset(style + "_fill");
    addChildAt(fill_, 1);
    fill_->setMouseEnabled(false);
    fill_->imageCreated.add(bind(this, &GUIProgressBar::update));
    addChild(label);
    update();
}

void GUIProgressBar::setBarVisible(bool visible) {
    background_->setVisible(visible);
    if (fill_) fill_->setVisible(visible);
}

void GUIProgressBar::update() {
    if (!fill_ || !fill_->hasImage()) return;
    const double whole = fill_->originalImageWidth();
    // A fill 200 wide with the value 25 between 0 and 100 shows 50. Equal ends give 0 instead of a
    // division by zero, and cropWidth raises a negative result to 0.
    const double filled = max_ == min_ ? 0 : std::floor(whole / (max_ - min_) * (value_ - min_) + 0.5);
    fill_->cropWidth(std::min(filled, whole));
}

}  // namespace fern
