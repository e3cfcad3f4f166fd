#pragma once

#include "characters/enemies/Enemy.h"

namespace fern {

// An enemy who is fought in the minigame, with no hero walking to him.
class CaesarEnemy : public Enemy {
public:
    explicit CaesarEnemy(const Value& state) : Enemy(state) {}

    void performAction(const Value& boostData = {}) override;
    static int computeCompletionLevel(double progress);  // how many of the steps to the prize it reaches

private:
    void onClicked() override { performAction(); }
    void onMinigameFinished(bool success, double progress);
};

}  // namespace fern
