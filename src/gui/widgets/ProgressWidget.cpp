/*
 * Keeps the value, its range and the label for the widgets derived from it, which do the drawing
 * in `update`. The setters of value, minimum and maximum draw at once, whereas `storeValue` and
 * `storeMaximum` wait for the next `update`.
 */
#include "gui/widgets/ProgressWidget.h"

#include "gui/widgets/GUIImage.h"
#include "gui/widgets/GUITextField.h"
#include "platform/base/Utf.h"

namespace fern {

// Does not call `update`, because the derived part that draws is not yet built at this point.
ProgressWidget::ProgressWidget(const Ref<GUITextField>& text, double value, double min, double max)
    : label(text), background_(make<GUIImage>()), value_(value), min_(min), max_(max) {}

ProgressWidget::~ProgressWidget() = default;

void ProgressWidget::setValue(double value, std::string_view text, const TextParameters& parameters) {
    // Only the text is put in capitals here; the parameters are handed on as they came.
    if (!text.empty()) label->setText(toUpper(text), parameters);
    value_ = value;
    update();
}

void ProgressWidget::setMin(double min) {
    min_ = min;
    update();
}

void ProgressWidget::setMax(double max) {
    max_ = max;
    update();
}

void ProgressWidget::setText(std::string_view text) { label->setText(toUpper(text)); }

void ProgressWidget::addListener(lumencore::EventType type, const lumencore::Listener& listener) {
    background_->addListener(type, listener);
    // The margin is set with a listener, so a bar to which nobody listens keeps its plain touch
    // area.
    background_->extendHitmask(touchMargin);
}

void ProgressWidget::removeListener(lumencore::EventType type, const lumencore::Listener& listener) {
    background_->removeListener(type, listener);
}

void ProgressWidget::dispose() {
    // Until the bar shows, these are not among its children.
    background_->dispose();
    label->dispose();
    GUIContainer::dispose();
}

}  // namespace fern
