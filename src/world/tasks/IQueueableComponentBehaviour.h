#pragma once

#include <string_view>

#include "platform/base/Value.h"

namespace fern {

class ActionDataObject;
class Hero;
class IActionObject;

// What differs between a plain step of work and a boosted one. Every queued step has its own.
class IQueueableComponentBehaviour : public Object {
public:
    virtual void playHeroAnimation(Hero& hero, const ActionDataObject& actionData) const = 0;
    virtual int getAnimationRepeats(const ActionDataObject& actionData) const = 0;
    virtual int getAmountOfQueuedSteps(int stepsLeft) const = 0;
    virtual Value getCost(const Value& baseCost) const = 0;  // both are amounts by resource
    virtual void sendCommandInfo(std::string_view commandType, IActionObject& owner, Value baseCommandData) const = 0;

protected:
    // Adds the pairs of a cost list to amounts by resource.
    static Value withCosts(Value amounts, const Value& costList) {
        for (const Value& pair : costList.items())
            amounts.set(pair[0].text(), amounts[pair[0].text()].toInt64() + pair[1].toInt());
        return amounts;
    }
};

}  // namespace fern
