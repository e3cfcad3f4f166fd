/*
 * Describes a plain step, which counts as one and costs the base amounts plus an optional cost
 * list.
 */
#pragma once

#include "world/tasks/IQueueableComponentBehaviour.h"

namespace fern {

// One step, reported by a request of its own.
class QueueableComponentNormalBehaviour : public IQueueableComponentBehaviour {
public:
    explicit QueueableComponentNormalBehaviour(Value extraCost = {}) : extraCost_(std::move(extraCost)) {}

    void playHeroAnimation(Hero& hero, const ActionDataObject& actionData) const override;
    int getAnimationRepeats(const ActionDataObject& actionData) const override;
    int getAmountOfQueuedSteps(int) const override { return 1; }
    // Adds to a clone, so the caller's amounts stay as they are: energy 1 and an extra 2 give 3.
    Value getCost(const Value& baseCost) const override { return withCosts(baseCost.clone(), extraCost_); }
    void sendCommandInfo(std::string_view commandType, IActionObject& owner, Value baseCommandData) const override;

private:
    Value extraCost_;  // a cost list
};

}  // namespace fern
