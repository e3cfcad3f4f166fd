#include "gui/widgets/GUIProgressBar.h"

#include <algorithm>
#include <cmath>

#include "gui/pictures/GUIAssets.h"
#include "gui/widgets/GUITextField.h"
#include "platform/base/Utf.h"

namespace fern {

GUIProgressBar::GUIProgressBar(std::string_view style, double width, double height, double value, double min,
                               double max, std::string_view text, std::string_view textStyle)
    : label(make<GUITextField>(textStyle, width, height, toUpper(text))), background_(make<GUIImage>()), value_(value),
      min_(min), max_(max) {
    label->setPosition(-width / 2, -height / 2 + 4);
    const std::string name(style);
    GUIAssets::loadAssetToRenderer(*background_, name + "_bg", bind(this, &GUIProgressBar::build, name));
}

GUIProgressBar::~GUIProgressBar() = default;

void GUIProgressBar::build(const std::string& style) {
    if (isDisposed()) return;
    addChild(background_);
    fill_ = addImage(style + "_fill");
    fill_->setMouseEnabled(false);
    fill_->imageCreated.add(bind(this, &GUIProgressBar::update));
    addChild(label);
    update();
}

void GUIProgressBar::update() {
    if (!fill_ || !fill_->hasImage()) return;
    const double whole = fill_->originalImageWidth();
    const double filled = max_ == min_ ? 0 : std::floor(whole / (max_ - min_) * (value_ - min_) + 0.5);
    fill_->cropWidth(std::min(filled, whole));
}

void GUIProgressBar::setValue(double value, std::string_view text, const TextParameters& parameters) {
    if (!text.empty()) label->setText(toUpper(text), parameters);
    value_ = value;
    update();
}

void GUIProgressBar::setMin(double min) {
    min_ = min;
    update();
}

void GUIProgressBar::setMax(double max) {
    max_ = max;
    update();
}

void GUIProgressBar::setText(std::string_view text) { label->setText(toUpper(text)); }

void GUIProgressBar::addListener(lumencore::EventType type, const lumencore::Listener& listener) {
    background_->addListener(type, listener);
    background_->extendHitmask(20);
}

void GUIProgressBar::removeListener(lumencore::EventType type, const lumencore::Listener& listener) {
    background_->removeListener(type, listener);
}

void GUIProgressBar::dispose() {
    // Until the bar shows, these are not among its children.
    background_->dispose();
    label->dispose();
    GUIContainer::dispose();
}

}  // namespace fern
