/*
 * A switch for notifications that can be tapped or dragged. A press moves the knob to the finger;
 * the release sets the side if the finger was dragged, and otherwise leaves the change to the tap
 * that follows. `isDragged_` tells the two apart, so that one gesture does not switch twice. The
 * player's choice stays in `isOn_` until `dispose` hands it to the notification manager.
 */
#include "gui/controls/MobileOptionsSwitch.h"

#include <algorithm>
#include <cmath>

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/controls/Finger.h"
#include "gui/widgets/GUIImage.h"
#include "gui/widgets/GUITextField.h"
#include "platform/run/Tween.h"
#include "publisher/notifications/NotificationManager.h"

namespace fern {

using platform::Tween;

namespace {

constexpr int onText = 4068;
constexpr int offText = 4069;

constexpr double offX = 37, middleX = 79, onX = 120;
constexpr double dragDistance = 5;
constexpr double settleSeconds = 0.2;
constexpr Rectangle pressArea{0, -24, 158, 47};

}  // namespace

MobileOptionsSwitch::MobileOptionsSwitch() : finger_(make<Finger>(*this)) {
    addImage("on_off_bg_ipad", {middleX, 0})->addListener("touchTap", bind(this, &MobileOptionsSwitch::onTap));
    green_ = addImage("on_off_bg_ipad_green", {middleX, 0});
    red_ = addImage("on_off_bg_ipad_red", {middleX, 0});
    addText("on_off", {5, -21, 67, 43}, G::cnt->getLockit(onText), {.vAlign = IText::MIDDLE});
    addText("on_off", {84, -21, 67, 43}, G::cnt->getLockit(offText), {.vAlign = IText::MIDDLE});
    knob_ = addImage("on_off_switch_ipad");  // it covers the word that does not hold
    // The pictures above the background let touches through to it, where the tap listener is.
    for (const Ref<GUIImage>& image : {green_, red_, knob_}) image->setMouseEnabled(false);

    setOn(G::isEffectActive("allow_notifications"));
    putKnob(isOn_ ? onX : offX);

    finger_->pressed.add(bind(this, &MobileOptionsSwitch::onPressed));
    finger_->moved.add(bind(this, &MobileOptionsSwitch::onMoved));
    finger_->released.add(bind(this, &MobileOptionsSwitch::onReleased));
}

MobileOptionsSwitch::~MobileOptionsSwitch() = default;

void MobileOptionsSwitch::dispose() {
    // The check keeps a second call from applying the choice again.
    if (!isDisposed() && G::notificationManager) {
        isOn_ ? G::notificationManager->enableNotifications() : G::notificationManager->disableNotifications();
    }
    GUIContainer::dispose();
}

void MobileOptionsSwitch::onPressed(Point place) {
    // Reset before the area is tested, or a tap just outside it would still see the last drag.
    isDragged_ = false;
    if (!pressArea.contains(place.x, place.y)) return;
    finger_->follow();
    putKnob(place.x);
}

void MobileOptionsSwitch::onMoved(Point place) {
    putKnob(place.x);
    // Stays set when the finger comes back, so a drag out and back is no tap.
    if (std::abs(place.x - finger_->start().x) > dragDistance) isDragged_ = true;
}

void MobileOptionsSwitch::onReleased(Point place) {
    // A release at 90 is past the middle, 79, and switches on; one at 60 switches off.
    if (isDragged_) setOn(place.x >= middleX);
    Tween::to(knob_, settleSeconds, {{"x", isOn_ ? onX : offX}});
}

// It comes after the release.
void MobileOptionsSwitch::onTap() {
    if (isDragged_) return;
    setOn(!isOn_);
    putKnob(isOn_ ? onX : offX);
}

void MobileOptionsSwitch::setOn(bool on) {
    isOn_ = on;
    green_->setVisible(on);
    red_->setVisible(!on);
}

void MobileOptionsSwitch::putKnob(double x) {
    // Ends the settling begun by the release, which would otherwise pull the knob back to the old
    // side after a tap.
    Tween::killOf(knob_.get());
    knob_->setX(std::clamp(x, offX, onX));
}

}  // namespace fern
