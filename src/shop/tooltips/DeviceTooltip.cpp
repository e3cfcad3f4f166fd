/*
 * Binds a screen tap and the back key to the same handler.
 */
#include "shop/tooltips/DeviceTooltip.h"

namespace fern {

void DeviceTooltip::setTouchOverlay() {
    listeners.onScreenTap(bind(this, &DeviceTooltip::handleClose));
    listeners.onBackKey(bind(this, &DeviceTooltip::handleClose));
}

}  // namespace fern
