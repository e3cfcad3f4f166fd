#pragma once

#include "characters/enemies/Enemy.h"
#include "characters/enemies/FightComponent.h"

namespace fern {

// An enemy whom the heroes fight step by step.
class DefaultEnemy : public Enemy {
public:
    explicit DefaultEnemy(const Value& state);

    Ref<FightComponent> fightComponent;  // while he is shown

    int health() const { return health_; }

    void resetOnVillageDestroy() override;
    void animateCharacter() override;
    void performAction(const Value& boostData = {}) override;
    void destroy() override;

private:
    void init() override;
    void onClicked() override;
    void checkHealth();
    void endFight();

    const int maxHealth_;
    int health_;  // outlasts the fight component, and so a visit
};

}  // namespace fern
