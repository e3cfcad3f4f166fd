/*
 * Takes the required amount from the player, reports it to the server and then marks the
 * requirement as skipped.
 */
#include "quests/actions/SpendResourcesAction.h"

#include "core/G.h"
#include "economy/Player.h"
#include "link/ClientToServer.h"

namespace fern {

bool SpendResourcesAction::isPossible() {
    // Being completed is not enough: the tick must not show yet, and the player must still have
    // the amount.
    return requirement_->isCompleted() && !requirement_->showTick() &&
           G::player->hasEnough(requirement_->requirementObject, amount());
}

void SpendResourcesAction::execute(std::string_view) {
    G::player->add(requirement_->requirementObject, -amount(), "quest_requirement", "spent_quest", questId_);
    G::c2s->spendQuestResources(requirement_->requirementObject, unsigned(amount()), questId_);
    requirement_->skipRequirement();
}

}  // namespace fern
