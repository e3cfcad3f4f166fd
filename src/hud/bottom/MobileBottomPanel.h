#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

// Placeholder: the buttons of each mode of the game, and the side menu.
class MobileBottomPanel : public GUIContainer {
public:
    MobileBottomPanel(double, double) {}

    void setupGraphics() {}
    void hideSideMenu() {}
    void cleanBeforeReload() {}
    void reinitAfterReload() {}
};

}  // namespace fern
