#pragma once

#include "core/time/TimerManager.h"
#include "gui/controls/MobileTab.h"

namespace fern {

class MobileRadioButton;
class MobileRadioButtonGroup;
class ShipmentCompletionComponent;
class TradingBuilding;

// The ship's order: its crates, the countdown to its arrival or departure, and the button that hurries it.
class MobileHarbourOrderTab : public MobileTab, public ITimer {
public:
    static constexpr Point detailsPlace{296, 68};  // the middle of the paper on which a crate tells more
    static constexpr Point shipPlace{-2, 268};

    explicit MobileHarbourOrderTab(const Ref<TradingBuilding>& harbour);
    ~MobileHarbourOrderTab() override;

    const Ref<GUIContainer> bookmarkLabel = addGroup();  // the window puts it on the bookmark

    void show() override;  // fills itself once the crates are known
    void hide() override;

    void onTimerUpdate(double actual, double total, int id, const Value& params) override;
    void onTimerFinish(int id, const Value& params) override;

private:
    enum TimerId { TIME_ID, SPEED_UP_ID };

    void setupGraphics(const Value& loadedList);
    void setupOwnGraphics() { setupGraphics({}); }
    void addInvitation(const Rectangle& area);
    void addCountdown();
    void addCrates(const Value& loadedList);
    void onCrateTap(MobileRadioButton& button);

    int getTime() const;
    void showTime(int seconds);

    bool canSpeedUpTrader() const;
    std::string getSpeedUpResource() const;
    int getSpeedUpTraderAmount() const;
    std::string getSpeedUpTraderLabel() const;
    void speedUpTrader();

    const Ref<TradingBuilding> harbour_;
    Value speedUpRow_;
    int selectedIndex_ = -1;  // outlasts a rebuild
    int shownSeconds_ = 0;
    Ref<GUITextField> timeText_;
    Ref<GUIContainer> invitation_;
    Ref<GUIButton> speedUpButton_;
    Ref<MobileRadioButtonGroup> crates_;
    Ref<ShipmentCompletionComponent> completion_;
};

}  // namespace fern
