#pragma once

#include "characters/enemies/BaseFightComponent.h"
#include "core/time/TimerManager.h"

namespace fern {

class EnemiesFormation;

// The fight against the guards of land, whose health comes back point by point. The ribbon shows its progress.
class ExpansionFightComponent : public BaseFightComponent, public ITimer {
public:
    ExpansionFightComponent(EnemiesFormation& guards, int refillTime);

    Signal<> healthRefilled;             // by one point
    Signal<double> timeUpdateSignal;     // seconds until the next one; 0 when none is to come
    Signal<int, int> fightUpdateSignal;  // frames of the running step, and its length; a length of -1 for none

    void syncData();  // takes damage and refill from the land's state
    std::string getCommandType() const override { return actionData->worldObjectCommandType; }
    void destroy() override;

    void onTimerUpdate(double actual, double total, int, const Value&) override;
    void onTimerFinish(int, const Value&) override;

private:
    Ref<EnemiesFormation> formation() const;
    std::int64_t getTimeToRefill() const;
    void startRefillTimerIfNecessary(double delay);

    Value getBaseCost() const override;
    Point getWeaponTarget() const override;
    Ref<lumencore::Node> makeCloud() const override;
    void setFightersVisible(bool visible) override;
    void onStepCounted() override;

    void setupProgressBar() override { fightUpdateSignal.dispatch(0, maximumProgress_); }
    void updateProgressTextField() override { setupProgressBar(); }
    void setProgress(int value) override;

    const int refillTime_;
};

}  // namespace fern
