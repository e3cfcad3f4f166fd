#pragma once

#include "characters/minigame/boosts/IBoostBehaviour.h"
#include "core/time/TimerManager.h"
#include <set>

namespace fern::minigame {

// The boosts of one round: it charges for them, and counts their time.
class BoostManager : public Object, public ITimer {
public:
    using Boost = Ref<IBoostBehaviour>;

    Signal<const Boost&> onBoostActivated;
    Signal<const Boost&, double, double> onBoostUpdate;  // seconds: elapsed, total
    Signal<const Boost&> onBoostDeactivated;

    static Value composeBoostData(const Value& entry);  // of [id, duration, cost, params]
    Boost addBoost(const Value& data);                  // none for an unknown one, and for one that is there
    Boost getBoost(std::string_view id) const;
    void activateBoost(std::string_view id);  // unless it is active, or the player cannot pay

    bool shouldAnimationsBePaused() const;
    bool paused() const { return paused_; }
    void pause();
    void resume();
    void clear();

    void onTimerUpdate(double actual, double total, int index, const Value& params) override;
    void onTimerFinish(int index, const Value& params) override;

private:
    std::vector<Boost> boosts_;  // a boost's place is the id of its timer
    std::set<int> active_;
    bool paused_ = false;
};

}  // namespace fern::minigame
