#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

// The base of small windows that explain one thing. A tap anywhere closes them, and so does the back key.
class DeviceTooltip : public MobilePopupWindow {
protected:
    DeviceTooltip() : MobilePopupWindow({.fullscreen = false}) {}

    void setTouchOverlay();  // the last step of a subclass's construction
};

}  // namespace fern
