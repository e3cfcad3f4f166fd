/*
 * Switches one picture between two styles and passes taps on to a callback while enabled. The
 * constructor ends in setEnabled(), which also draws the first picture.
 */
#include "workshop/harbour/SimpleButton.h"

#include "gui/pictures/GUIAssets.h"
#include "workshop/harbour/Squash.h"

namespace fern {

SimpleButton::SimpleButton(std::string activeStyle, std::string inactiveStyle, Callback<> callback, bool isEnabled)
    : activeStyle_(std::move(activeStyle)), inactiveStyle_(std::move(inactiveStyle)), callback_(std::move(callback)),
      picture_(add(make<GUIImage>())) {
    picture_->addListener("touchTap", bind(this, &SimpleButton::onTap));
    setEnabled(isEnabled);
}

SimpleButton::~SimpleButton() = default;

void SimpleButton::setEnabled(bool isEnabled) {
    isEnabled_ = isEnabled;
    GUIAssets::drawImage(*picture_, isEnabled ? activeStyle_ : inactiveStyle_, true);
}

void SimpleButton::onTap() {
    // The listener stays attached while the button is disabled, so the tap has to be dropped here.
    if (!isEnabled_) return;
    squash(*this);
    callback_();
}

}  // namespace fern
