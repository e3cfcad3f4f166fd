#pragma once

#include "world/tasks/IQueueableComponentBehaviour.h"

namespace fern {

// Several steps in the time of one, at the price of a row of "c_boost".
class QueueableComponentBoostBehaviour : public IQueueableComponentBehaviour {
public:
    explicit QueueableComponentBoostBehaviour(Value boostData) : boostData_(std::move(boostData)) {}

    const Value& getBoostData() const { return boostData_; }

    void playHeroAnimation(Hero& hero, const ActionDataObject& actionData) const override;
    int getAnimationRepeats(const ActionDataObject&) const override { return 1; }
    int getAmountOfQueuedSteps(int stepsLeft) const override;
    Value getCost(const Value&) const override { return withCosts(Value::object(), boostData_["resource_cost"]); }
    void sendCommandInfo(std::string_view commandType, IActionObject& owner, Value baseCommandData) const override;

private:
    Value boostData_;
};

}  // namespace fern
