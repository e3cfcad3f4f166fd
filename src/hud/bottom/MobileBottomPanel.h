#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

class MobileInventorySlider;
class MobileMagicWandMode;
class MobileMode;
class MobileNormalMode;
class MobilePlantMode;

// All of the HUD below the top bar: six modes, of which one shows, and the button that cancels the workers' queue.
//
// It does not watch the game's mode. Entering one calls it, and its own ways out lead the game back to normal.
class MobileBottomPanel : public GUIContainer {
public:
    explicit MobileBottomPanel(double scale);
    ~MobileBottomPanel() override;

    Signal<> placingCancelled;
    const Ref<MobileNormalMode> normalMode;
    Ref<MobileInventorySlider> inventorySlider;  // the side menu, once the first village stands

    void setupGraphics();
    void cleanBeforeReload();
    void reinitAfterReload();

    // --- Modes

    void activateNormalMode();
    void activateBuildGUIMode();
    void deactivateBuildGUIMode();
    void cancelBuild();  // also during the tutorial: a button has to ask first
    void activatePlantMode();
    void deactivatePlantMode();
    void activateMagicWandMode();
    void deactivateMagicWandMode() { activateNormalMode(); }
    void activateFriendVisitMode();
    void deactivateFriendVisitMode();
    void activateVisitMarkersMode();
    void deactivateVisitMarkersMode();

    // --- The normal mode

    void hideBothSliders();
    void enableButton(std::string_view id);  // and no other
    void enableAllButtons();
    Point getButtonCorner(std::string_view name) const;  // on the screen: "stash_button", "wand_button", "shop_button"
    Rectangle getStashButtonBounds() const;

private:
    void showGUI();
    void activateMode(int id);  // on a visit, only that of the visit
    void showMode(int id);
    void addCancelButton();
    void watchQueue();
    void switchToCancelAction();
    void switchToDefault();

    const double scale_;
    const Ref<MobilePlantMode> plantMode_;
    const Ref<MobileMagicWandMode> wandMode_;
    const std::vector<Ref<MobileMode>> modes_;  // by their ids
    Ref<GUIContainer> cancelButton_;
};

}  // namespace fern
