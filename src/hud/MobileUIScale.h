#pragma once

#include <limits>

#include "platform/base/Object.h"

namespace fern {

// How large the interface is on this screen. It is laid out for 1024 by 768, below a top bar of 62.
class MobileUIScale : public Object {
public:
    static constexpr int GUI_WIDTH = 1024;
    static constexpr int GUI_HEIGHT = 768;
    static constexpr int TOP_PANEL_HEIGHT = 62;
    static constexpr int QUEST_COLUMN_WIDTH = 112;
    static constexpr int SIDE_MENU_WIDTH = 62;  // while it is closed

    static constexpr double unknown = std::numeric_limits<double>::quiet_NaN();
    double topPanelScale = unknown;
    double bottomPanelScale = unknown;
    double menuScale = unknown;           // of what covers the whole screen
    double effectiveMenuWidth = unknown;  // the screen's, in units of the menu scale
    double popupsScale = unknown;         // of windows below the top bar

    void calculateScales();

    double getTopPanelHeight() const { return TOP_PANEL_HEIGHT * topPanelScale; }
    double getQuestColumnWidth() const { return QUEST_COLUMN_WIDTH * bottomPanelScale; }
    double getSideMenuWidth() const { return SIDE_MENU_WIDTH * bottomPanelScale; }
    double getMapTextScale() const;  // lets what is read on the map keep the size of the HUD from afar, within limits
    int getPopupOffset() const;      // from the middle of the screen down to that of the space below the top bar
};

}  // namespace fern
