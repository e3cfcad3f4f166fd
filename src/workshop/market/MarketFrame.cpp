#include "workshop/market/MarketFrame.h"

#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"

namespace fern {

void MarketFrame::addBackdrop(MobilePopupWindow& window, int titleText) {
    addBoardFrame(window, {.title = titleText, .picture = "market_awning", .bar = "upper_bar_2_ipad"});
}

void MarketFrame::addBoard(GUIContainer& page) {
    page.addImage("collection_log_vertical", {-462, 70});
    page.addImage("collection_log_vertical", {462, 70, -1, 1});
    page.addImage("collection_board", {0, 42});
    page.addImage("collection_log_bottom", {0, 314});
}

}  // namespace fern
