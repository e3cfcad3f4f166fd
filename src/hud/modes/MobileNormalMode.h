#pragma once

#include "hud/modes/MobileMode.h"

namespace fern {

class HudElement;
class MobileHudAnimatedButton;
class MobileInventorySlider;
class MobileMagicWandElement;
class MobileNotificationPanel;
class MobileSpecialOfferIndicator;
class SideMenuSlide;

// Ordinary play at home: the quests, the buttons, the offers and the side menu. None of them is on the screen until it
// is added by its id: all at once after loading, or one by one by the tutorial.
class MobileNormalMode : public MobileMode {
public:
    explicit MobileNormalMode(double scale);
    ~MobileNormalMode() override;

    // They exist once the first village stands.
    Ref<MobileNotificationPanel> questPanel;
    Ref<MobileSpecialOfferIndicator> offerIndicator;
    Ref<MobileInventorySlider> sideSlider;
    Ref<MobileMagicWandElement> wandButton;
    Ref<MobileHudAnimatedButton> shopButton, stashButton, friendsButton, gachaButton, moreGamesButton;

    void displayMode() override;
    void deactivateMode() override;
    void hideSlider();
    void reinitAfterReload();

    // --- The first appearance

    void addAllElements();
    bool hasAllElements() const { return children().size() == entries_.size(); }
    void showModeAtStart();
    bool isAppearing() const { return isAppearing_; }

    // --- For the tutorial. Ids of other widgets are ignored.

    bool hasElement(std::string_view id) const { return find(id) != nullptr; }
    void addElement(std::string_view id);    // puts the element beside the screen, out of sight
    void showModeAtTutorial();               // slides in all that `addElement` has added
    void enableButton(std::string_view id);  // and disables all others
    void enableAllButtons() { setButtonsEnabled(true); }
    void disableAllButtons() { setButtonsEnabled(false); }

private:
    struct Entry {
        Ref<HudElement> element;
        GUIAnimateParams params;
    };

    void setupGraphics() override;
    const Entry* find(std::string_view id) const;
    void appear(std::size_t step);
    void finishAppearing();
    void setButtonsEnabled(bool enabled);

    std::vector<Entry> entries_;  // in drawing order
    std::vector<Ref<HudElement>> tutorialAnims_;
    Ref<SideMenuSlide> slide_;
    bool isAppearing_ = false;
};

}  // namespace fern
