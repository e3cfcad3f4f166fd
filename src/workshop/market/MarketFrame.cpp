/*
 * Layers the market's backdrop, awning and title bar onto a window, in that order.
 */
#include "workshop/market/MarketFrame.h"

#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"

namespace fern {

void MarketFrame::addBackdrop(MobilePopupWindow& window, int titleText) {
    // Unqualified, the name would find this member instead of the free function.
    fern::addBackdrop(window);
    addBand(window, "market_awning", -246, -190);
    addTitleBar(window, {.title = titleText});
}

}  // namespace fern
