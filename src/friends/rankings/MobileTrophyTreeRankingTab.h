#pragma once

#include "core/time/TimerManager.h"
#include "gui/controls/LabelledTab.h"

namespace fern {

// The contest as it stands: time left, records, podium and everybody else. When the time runs out it asks for the
// player's reward until the server has counted.
class MobileTrophyTreeRankingTab : public LabelledTab, public ITimer {
public:
    explicit MobileTrophyTreeRankingTab(const Rectangle& page);
    ~MobileTrophyTreeRankingTab() override;

    void show() override;
    void hide() override;

    void onTimerUpdate(double actual, double total, int id, const Value& params) override;
    void onTimerFinish(int id, const Value& params) override;

private:
    void onInfo(const Value& info);
    void startCountdown();
    void showTimeLeft(int seconds);
    void addRecords(const Value& info);
    void addRanking(const Value& info);

    void requestFinalReward();
    void onFinalReward(const Value& answer);
    void awaitFinalReward(int seconds);

    const Rectangle page_;
    std::int64_t rankingEndTimestamp_ = 0;
    std::optional<std::int64_t> endedWithoutReward_;  // the end of a contest for which the tab was reloaded
    bool shouldFinish_ = false;                       // the time ran out before the player's eyes
    int shownSeconds_ = 0;
    Ref<GUIContainer> topStatsContainer_, timeContainer_, rankingContainer_;
    Ref<GUITextField> timeText_;
};

}  // namespace fern
