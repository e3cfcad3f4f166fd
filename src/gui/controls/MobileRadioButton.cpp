/*
 * Turns taps on a widget into a pressed state and announces each press through `onPressedSignal`.
 * A tap can press but not release, so a pressed button stays down until some other code calls
 * `setPressed(false)`. The pictures are drawn on a change of state, not at construction.
 */
#include "gui/controls/MobileRadioButton.h"

#include "gui/pictures/GUIAssets.h"
#include "gui/widgets/GUIUtil.h"

namespace fern {

MobileRadioButton::MobileRadioButton(int number, const Ref<IRadioButtonTab>& content, const Ref<GUIContainer>& widget)
    : id(number), tab(content), widget_(widget) {
    const lumencore::Listener tapped = bind(this, &MobileRadioButton::onTap);
    widget->addListener("touchTap", tapped);
    for (const Ref<GUIContainer>& child : widget->children()) child->addListener("touchTap", tapped);
}

MobileRadioButton::MobileRadioButton(int number, const Ref<IRadioButtonTab>& content, std::string_view pressedAsset,
                                     std::string_view unpressedAsset)
    : MobileRadioButton(number, content, make<GUIImage>()) {
    pressedAsset_ = pressedAsset;
    unpressedAsset_ = unpressedAsset.empty() ? pressedAsset : unpressedAsset;
}

// Disabled before the widget goes, so that a late `setPressed` returns early and does not draw on
// it.
void MobileRadioButton::dispose() {
    onPressedSignal.removeAll();
    disable();
    widget_->dispose();
}

void MobileRadioButton::addTo(GUIContainer& container, double x, double y, int scaleX, int scaleY) {
    GUIUtil::addTo(container, widget_, x, y, scaleX, scaleY);
}

void MobileRadioButton::setPressed(bool pressed) {
    if (!enabled_) return;
    pressed_ = pressed;
    if (!pressedAsset_.empty()) {
        GUIAssets::drawImage(static_cast<GUIImage&>(*widget_), "popups/" + (pressed ? pressedAsset_ : unpressedAsset_));
    }
    // Comes last, so that listeners find the new state and picture in place. A release dispatches
    // nothing.
    if (pressed) onPressedSignal.dispatch(*this);
}

void MobileRadioButton::onTap() {
    if (!pressed_) setPressed(true);
}

}  // namespace fern
