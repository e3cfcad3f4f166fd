/*
 * Derives the interface's scales from the screen's size; `calculateScales` must run before the
 * getters give numbers.
 */
#include "hud/MobileUIScale.h"

#include <algorithm>

#include "core/G.h"
#include "platform/stage/Stage.h"
#include "world/camera/Camera.h"

namespace fern {

void MobileUIScale::calculateScales() {
    const double width = G::stage->fullScreenWidth(), height = G::stage->fullScreenHeight();
    topPanelScale = width / GUI_WIDTH;
    bottomPanelScale = menuScale = height / GUI_HEIGHT;
    effectiveMenuWidth = width / menuScale;
    // This needs `topPanelScale` from above. At 1600 by 768 the bar is 96.875 high, so windows get
    // 671.125 / 706, about 0.95.
    popupsScale = (height - getTopPanelHeight()) / (GUI_HEIGHT - TOP_PANEL_HEIGHT);
}

double MobileUIScale::getMapTextScale() const {
    constexpr double largest = 1.6;
    return std::clamp(bottomPanelScale / G::camera->currentZoom(), 1.0, largest);
}

int MobileUIScale::getPopupOffset() const { return int((G::stage->fullScreenHeight() - GUI_HEIGHT * popupsScale) / 2); }

}  // namespace fern
