/*
 * Plays a plain step with all its repeats and reports it to the server, by one request at home and
 * by another in a friend's village.
 */
#include "world/tasks/QueueableComponentNormalBehaviour.h"

#include "characters/heroes/Hero.h"
#include "core/G.h"
#include "link/ClientToServer.h"
#include "social/VisitManager.h"
#include "world/GameState.h"
#include "world/tasks/ActionDataObject.h"

namespace fern {

void QueueableComponentNormalBehaviour::playHeroAnimation(Hero& hero, const ActionDataObject& actionData) const {
    hero.clip->playAnimationWithStep(actionData.animationStep, actionData.animation, 0, actionData.animationRepeats);
}

int QueueableComponentNormalBehaviour::getAnimationRepeats(const ActionDataObject& actionData) const {
    return actionData.animationRepeats;
}

void QueueableComponentNormalBehaviour::sendCommandInfo(std::string_view commandType, IActionObject&,
                                                        Value data) const {
    // At home the command type and data go out unchanged, and nothing below applies.
    if (!G::stateMgr->isInFriendMode()) return G::c2s->completeStep(commandType, data);
    data.set("player_id", G::visitMgr->visiteeId);
    // An `action_change` in the data takes the place of the command type as the action.
    data.set("action", data["action_change"].isTrue() ? data["action_change"] : Value(commandType));
    G::c2s->completeStepForFriend(data);
}

}  // namespace fern
