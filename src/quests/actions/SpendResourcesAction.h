/*
 * Declares the action that pays a quest's requirement out of the player's resources, for one
 * requirement of one quest.
 */
#pragma once

#include "platform/base/Numbers.h"
#include "quests/actions/QuestRequirementAction.h"
#include "quests/requirements/CompletitionRequirement.h"

namespace fern {

// Hands over what a quest asks for.
class SpendResourcesAction : public QuestRequirementAction {
public:
    SpendResourcesAction(const Ref<CompletitionRequirement>& requirement, std::string_view questId)
        : requirement_(requirement), questId_(questId) {}

    bool isPossible() override;
    void execute(std::string_view questReqType) override;

private:
    // Both the test and the payment use this, so the amount checked is the amount taken, cut to
    // the range of an int.
    int amount() const { return cutToInt(requirement_->targetCount); }

    const Ref<CompletitionRequirement> requirement_;
    const std::string questId_;
};

}  // namespace fern
