#pragma once

#include "characters/minigame/MinigameRank.h"
#include "gui/widgets/GUIProgressBar.h"
#include "platform/run/Tween.h"

namespace fern::minigame {

// A part of the rank board. Each step of its animation moves one number evenly.
class RankComponent : public GUIContainer {
public:
    Signal<> onAnimationStepFinished;

    virtual void playNextStep(double seconds) = 0;
    void dispose() override;

protected:
    void count(double from, double to, double seconds);
    virtual void show(double value) = 0;

private:
    Ref<platform::Tween> counting_;
};

// The rank, and a bar towards the next one.
class RankProgressComponent : public RankComponent {
public:
    RankProgressComponent(int points, int earned);
    ~RankProgressComponent() override;

    void playNextStep(double seconds) override;

private:
    void show(double points) override;
    void showRank();

    const int points_, earned_;
    MinigameRank rank_;
    Ref<GUIContainer> badge_;
    Ref<GUITextField> number_, name_, label_;
    Ref<GUIProgressBar> bar_;
};

// What a win brings at a rank: in full, or counted up by the steps of the win.
class RankRewardsComponent : public RankComponent {
public:
    RankRewardsComponent(int points, bool showAmounts);
    ~RankRewardsComponent() override;

    void playNextStep(double seconds) override;

private:
    void show(double share) override;

    const Value rewards_;
    std::vector<Ref<GUITextField>> amounts_;
    int step_ = 0;
};

// The points that were won count down as they flow into the bar; those that were lost count up.
class RankPointsComponent : public RankComponent {
public:
    explicit RankPointsComponent(int earned);
    ~RankPointsComponent() override;

    void playNextStep(double seconds) override { count(std::max(earned_, 0), std::min(earned_, 0), seconds); }

private:
    void show(double points) override;

    const int earned_;
    Ref<GUITextField> number_;
};

// A star for each step of a win; those that were reached pop in.
class RankLevelComponent : public RankComponent {
public:
    explicit RankLevelComponent(int level);

    bool hasNextStep() const { return filled_ < level_; }
    void playNextStep(double seconds) override;

private:
    void show(double share) override;

    const int level_;
    int filled_ = 0;
};

}  // namespace fern::minigame
