#pragma once

#include "gui/widgets/GUIContainer.h"
#include "hud/bottom/MobileInventorySlider.h"
#include "platform/base/Signal.h"

namespace fern {

// Placeholder: the buttons of each mode of the game, and the side menu.
class MobileBottomPanel : public GUIContainer {
public:
    MobileBottomPanel(double, double) {}

    Signal<> placingCancelled;
    Ref<MobileInventorySlider> inventorySlider;

    void activateBuildGUIMode();
    void deactivateBuildGUIMode();
    void cancelBuild();
    void activatePlantMode() {}
    void deactivatePlantMode();
    void activateFriendVisitMode() {}
    void activateVisitMarkersMode() {}
    void deactivateVisitMarkersMode() {}
    Point getButtonCorner(std::string_view) const { return {}; }  // on the screen: "stash_button", ...

    Rectangle getStashButtonBounds() const { return {800, 660, 100, 100}; }  // on the screen
    void setupGraphics() {}
    void hideBothSliders() {}
    void cleanBeforeReload() {}
    void reinitAfterReload() {}
};

}  // namespace fern
