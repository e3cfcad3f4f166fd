#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern::platform {
class GroundQuestion;
}

namespace fern {

class MobileInventorySlider;
class MobileMagicWandMode;
class MobileMode;
class MobileNormalMode;

// All of the HUD below the top bar: six modes, of which one shows, and the button that cancels the workers' queue. It
// follows the game's mode, which `GameState` begins and ends.
class MobileBottomPanel : public GUIContainer {
public:
    explicit MobileBottomPanel(double scale);
    ~MobileBottomPanel() override;

    Signal<> placingCancelled;  // what is in the player's hand goes back to where it came from
    const Ref<MobileNormalMode> normalMode;
    Ref<MobileInventorySlider> inventorySlider;  // the side menu, once the first village stands

    void setupGraphics();
    void cleanBeforeReload();
    void reinitAfterReload();

    // --- Short ways to begin and end the game's mode

    void activateNormalMode();
    void activateMagicWandMode();
    void deactivateMagicWandMode() { activateNormalMode(); }
    void deactivatePlantMode() { activateNormalMode(); }
    void deactivateBuildGUIMode() { activateNormalMode(); }
    void cancelBuild();  // also during the tutorial: a button has to ask first

    // --- What shows, whatever the game's mode

    void activateBuildGUIMode();
    void activatePlantMode();
    void activateVisitMarkersMode();
    void deactivateVisitMarkersMode();
    void activateFriendVisitMode();    // also from one friend to the next, whose picture it shows
    void deactivateFriendVisitMode();  // a reload shows the normal mode before the visit itself ends

    // --- The normal mode

    void hideBothSliders();
    void enableButton(std::string_view id);  // the only one that takes touches from now on
    void enableAllButtons();
    Point getButtonCorner(std::string_view name) const;  // on the screen: "stash_button", "wand_button", "shop_button"
    Rectangle getStashButtonBounds() const;

private:
    void showGUI();
    void onModeChanged();
    void followMode();
    void showMode(int id);
    void guardComingElements(platform::GroundQuestion& tap) const;
    void addCancelButton();
    void watchQueue();
    void switchToCancelAction();
    void switchToDefault();

    const double scale_;
    const Ref<MobileMagicWandMode> wandMode_;
    const std::vector<Ref<MobileMode>> modes_;  // by their ids
    Ref<GUIContainer> cancelButton_;
    Ref<GUITextField> cancelLabel_;
};

}  // namespace fern
