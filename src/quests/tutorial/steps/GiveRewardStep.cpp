/*
 * Drops the listed rewards in a single call and completes at once, without waiting for them to be
 * collected.
 */
#include "quests/tutorial/steps/GiveRewardStep.h"

#include "characters/heroes/Hero.h"
#include "core/G.h"
#include "economy/drops/DropManager.h"
#include "economy/Player.h"

namespace fern {

GiveRewardStep::GiveRewardStep(const Value& row) : TutorialStep(row) {
    // Checked when the step is made, so a faulty row fails before the step can begin.
    if (!row["save_step"].isTrue()) throw Error("if active this step should always have 'save' property set to true");
}

void GiveRewardStep::onStart() {
    const Value pairs = getSpecific();
    Value rewards = Value::list();
    for (const Value& pair : pairs.items()) rewards.push({{"type", pair[0]}, {"amount", pair[1].toInt()}});
    // Without a hero the drop lands at the default point.
    const Point place = G::player->hero ? G::player->hero->getPosition() : Point();
    G::dropMgr->dropOnWorldCoords(rewards, place.x, place.y, "tutorial_give");
    onCompleted();
}

}  // namespace fern
