/*
 * Runs the first possible action, so the list order sets the priority; if none is possible,
 * nothing happens.
 */
#include "quests/actions/QuestRequirementAction.h"

namespace fern {

// The list is taken by value and keeps the actions alive even if `execute` closes their window.
void QuestRequirementAction::runFirstPossible(List actions, std::string_view questReqType) {
    for (const Ref<QuestRequirementAction>& action : actions)
        if (action->isPossible()) return action->execute(questReqType);
}

}  // namespace fern
