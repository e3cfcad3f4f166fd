#pragma once

#include <optional>

#include "characters/enemies/BaseFightComponent.h"

namespace fern {

class Enemy;

// The fight against a single enemy, with a bar over its head. A blow that leaves it standing stuns it.
class FightComponent : public BaseFightComponent {
public:
    FightComponent(Enemy& enemy, int health, int maxHealth);
    ~FightComponent() override;

    std::string getCommandType() const override { return "fight"; }
    void destroy() override;

private:
    void queueStep(int queuedSteps) override;
    void stretchNextStep();
    void onEffectEnded(const std::string& effect);
    int getDefaultMaxProgress() const override;

    Point getWeaponTarget() const override;
    Ref<lumencore::Node> makeCloud() const override;
    void setFightersVisible(bool visible) override;
    int damage() const override;
    void onStepCounted() override;
    void onCancelled();

    void countStun();
    void stopStun();

    const Ref<Hero> character_;
    int stunCounter_ = 0;             // frames
    std::optional<int> unstretched_;  // what the first queued step did before a one-shot kill stretched it
};

}  // namespace fern
