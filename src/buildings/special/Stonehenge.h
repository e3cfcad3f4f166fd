#pragma once

#include <deque>

#include "buildings/BehaviourCommon.h"
#include "core/GameEnum.h"

namespace fern {

class MobilePopupWindow;

// The stone circle. It charges one free draw of a reward over time, the faster the more menhirs stand in it, and sells
// further draws meanwhile.
class Stonehenge : public BehaviourCommon {
public:
    static constexpr const char *EMPTY = "empty", *CHARGED = "charged";
    static constexpr const char *CHARGING = "charging", *DRAWING = "drawing";
    static constexpr int mostMenhirs = 5;

    Stonehenge();

    int menhirCount = 0;

    // --- Draws. The server answers each with "gacha_reward".

    bool isFreeDrawAvailable() const;
    // False when the player cannot pay. `show` gets the reward, and hands it to `takeReward` once the player has seen
    // it; when nobody is left to show it, it is taken at once.
    bool draw(const Callback<const Value&>& show);
    static bool isMenhir(const Value& reward) {
        return reward["type"][1] == "stonehenge" && reward["type"][3] == GameEnum::MENHIR;
    }
    void takeReward(const Value& reward);
    void addMenhir();
    static std::string animationFor(int menhirs) { return menhirs > 0 ? "work" + std::to_string(menhirs) : "work"; }

    // --- As a building

    void init(Building& building) override;
    void onCompletion(Building& building) override;
    void setState(const Value& state) override;
    void destroy() override;
    bool checkIfHaveToWalkForAction() const override { return false; }
    void performBuildingAction() override;
    bool isPlayersActionAvailable() const override { return false; }
    void onFriendAction() override {}
    bool canStash() const override { return false; }

private:
    void updateState();
    void onStateChanged(const std::string& from, const std::string& to);
    void onReward(const Value& data);

    const int timeout_;
    const int menhirSpeedup_;
    std::int64_t lastDrawTime_ = 0;
    WeakRef<MobilePopupWindow> window_;
    std::deque<Callback<const Value&>> unanswered_;  // draws, the oldest first
};

}  // namespace fern
