#include "world/tasks/QueueableComponentBoostBehaviour.h"

#include <algorithm>

#include "characters/heroes/Hero.h"
#include "core/G.h"
#include "economy/magic/BoostManager.h"
#include "world/IActionObject.h"
#include "world/IInteractable.h"
#include "world/tasks/ActionDataObject.h"

namespace fern {

// One slow pass that lasts as long as all the passes of a plain step.
void QueueableComponentBoostBehaviour::playHeroAnimation(Hero& hero, const ActionDataObject& actionData) const {
    const double step = actionData.animationStep / std::max(actionData.animationRepeats, 1);
    hero.clip->playAnimationWithStep(step, actionData.animation, 0, 1);
}

// A count below 0 is the steps that it does, any other the steps that it leaves.
int QueueableComponentBoostBehaviour::getAmountOfQueuedSteps(int stepsLeft) const {
    const int count = boostData_["action_count"].toInt();
    return count < 0 ? -count : stepsLeft - count;
}

void QueueableComponentBoostBehaviour::sendCommandInfo(std::string_view, IActionObject& owner, Value) const {
    G::boostMgr->boostTargets({Ref<IInteractable>(&dynamic_cast<IInteractable&>(owner))}, boostData_["id"].text());
}

}  // namespace fern
