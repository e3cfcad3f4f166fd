#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

// The chain of daily rewards: this week's days, and the weeks that lead to the final reward. After missed days the
// player starts the week again, or buys them back.
class MobileDailyRewardsPopup : public MobilePopupWindow {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);
    explicit MobileDailyRewardsPopup(int skippedDays = 0);

    static void forgetSkippedDays() { skipped_ = {}; }  // called when the chain is whole again

private:
    // They wait for the player's choice, from one window to the next.
    struct Skipped {
        int days;
        std::string playerId;
    };

    void addWeeks();
    void showChain();
    void addDays();
    void addButtons();
    void reset();
    void restore();
    void continueOn(int day);
    int currentDay() const { return progress_["current_day"].toInt(); }
    // The day of the week's own reward is not among them.
    int daysOfAWeek() const { return collection_["daily_rewards"]["len"].toInt(); }
    Value restoreCost() const;

    inline static Skipped& skipped_ = perGame<Skipped>();

    Value progress_;  // of the player state
    const Value collection_;
    Ref<GUIContainer> chain_;  // all that a choice changes
};

}  // namespace fern
