#pragma once

#include "hud/bottom/HudElement.h"

namespace fern {

class Shaking;

// The side menu: a board of seven entries behind a tab at the right edge. Post and achievements count what waits, and
// shake when there is news. `SideMenuSlide` moves it.
class MobileInventorySlider : public HudElement {
public:
    MobileInventorySlider();
    ~MobileInventorySlider() override;

    Ref<GUIImage> tab;

    void updateRequestsCount(bool shake = true);
    void updateAchievementsCount(bool shake = true);
    void disableShaking();  // calms the tab; entries with news shake on

    // --- What follows from where `SideMenuSlide` has it

    void sliderUpdate(double openX);  // while it opens
    void sliderOut();
    void sliderIn();

    std::optional<Rectangle> getBounds() const override;  // the tab alone: arrows point at it

private:
    enum Choice { MESSAGES, OPTIONS, DAILY_REWARDS, ACHIEVEMENTS, AVATAR, EDIT, HEROES, CHOICES };
    struct Entry {
        Ref<GUIImage> card, icon;
        Ref<GUITextField> label;
        // Only post and achievements have these.
        Ref<GUIContainer> badge;
        Ref<GUITextField> number;
        Ref<Shaking> shaking;
    };

    void addEntry(Choice choice);
    void addCounter(Choice choice);
    void onVillageBuilt();
    void showCount(Choice choice, int count);
    void enableShaking(Choice choice);
    void calmIcons();

    void press(Choice choice);
    void lift(Choice choice);
    void onMouseMove();
    void release();
    void choose(Choice choice);

    Ref<GUIContainer> holder_;
    Ref<GUIImage> tabIcon_;
    Ref<Shaking> tabShaking_;
    std::vector<Ref<GUIContainer>> iconsContainers_;
    std::array<Entry, CHOICES> entries_;
    std::optional<Choice> pressed_;
    bool iconsVisible_ = false;
};

}  // namespace fern
