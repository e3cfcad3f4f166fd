/*
 * Supplies the screen's density and moves the keyboard focus between fields.
 */
#include "platform/stage/Stage.h"

#include "platform/device/Device.h"

namespace fern::platform {

double Stage::dotsPerInch() const { return Device::instance().facts.dotsPerInch; }

void Stage::setFocus(const Ref<TextField>& field) {
    const Ref<TextField> before = focus();
    if (before == field) return;
    focus_ = field;
    if (before) before->dispatchEvent("focusOut");
    // A listener of "focusOut" may have moved the focus on already.
    if (field && focus_ == field.get()) field->dispatchEvent("focusIn");
}

}  // namespace fern::platform
