#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

class MobileBottomPanel;
class MobileNotificationPanel;
class MobileTopPanel;

// The root of what lies over the map: the top bar above all windows, and the bottom panel beneath them. They live as
// long as the game; a reload only connects them anew.
class MobileGUI : public GUIContainer {
public:
    MobileGUI();
    ~MobileGUI() override;

    const Ref<MobileTopPanel> topPanel;
    const Ref<MobileBottomPanel> bottomPanel;
    Ref<MobileNotificationPanel> notificationPanel;  // the column of quests, once the first village stands

    // A window that covers the top bar has come, or has gone. The bar lies beneath the windows while there is one.
    void moveTopPanelToLowerLayer();
    void moveTopPanelToHigherLayer();

    void reinitAfterReload();

private:
    void initGUI();
    void cleanBeforeReload();
    void placeTopPanel();

    int coveringWindows_ = 0;
};

}  // namespace fern
