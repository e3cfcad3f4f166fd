/*
 * Declares the tab that runs its timers through its own ITimer callbacks and redraws its contents
 * from the harbour's state. The building and the page are fixed at construction, while the handles
 * to text, button and crates belong to the current drawing. The two setup methods share one path,
 * differing in whether a list of loaded crates is handed in.
 */
#pragma once

#include "core/time/TimerManager.h"
#include "gui/controls/LabelledTab.h"
#include "workshop/harbour/HarbourPage.h"

namespace fern {

class MobileRadioButton;
class MobileRadioButtonGroup;
class ShipmentCompletionComponent;
class TradingBuilding;

// The ship's order: its crates, the countdown to its arrival or departure, and the button that hurries it.
class MobileHarbourOrderTab : public LabelledTab, public ITimer {
public:
    MobileHarbourOrderTab(const Ref<TradingBuilding>& harbour, const HarbourPage& page);
    ~MobileHarbourOrderTab() override;

    void show() override;  // fills itself once the crates are known
    void hide() override;

    void onTimerUpdate(double actual, double total, int id, const Value& params) override;
    void onTimerFinish(int id, const Value& params) override;

private:
    // Comes back as the id of both timer callbacks, so that one object can run two timers and tell
    // them apart.
    enum TimerId { TIME_ID, SPEED_UP_ID };

    void setupGraphics(const Value& loadedList);
    // Passes an empty Value as the loaded list.
    void setupOwnGraphics() { setupGraphics({}); }
    void addInvitation();
    void addHeading(const Rectangle& area);
    void addCrates(const Rectangle& area, const Value& loadedList);
    void offerSpeedUp(const Place& place);
    void onCrateTap(MobileRadioButton& button);

    int getTime() const;
    void showTime(int seconds);

    bool canSpeedUpTrader() const;
    std::string getSpeedUpResource() const;
    int getSpeedUpTraderAmount() const;
    std::string getSpeedUpTraderLabel() const;
    void speedUpTrader();

    const Ref<TradingBuilding> harbour_;
    const HarbourPage page_;
    Value speedUpRow_;
    // Starts at -1, which no list position can equal.
    int selectedIndex_ = -1;  // outlasts a rebuild
    int shownSeconds_ = 0;
    Ref<GUITextField> timeText_;
    Ref<GUIContainer> invitation_;
    Ref<GUIButton> speedUpButton_;
    Ref<MobileRadioButtonGroup> crates_;
    Ref<ShipmentCompletionComponent> completion_;
};

}  // namespace fern
