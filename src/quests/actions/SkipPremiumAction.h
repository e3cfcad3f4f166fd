#pragma once

#include "quests/actions/QuestRequirementAction.h"
#include "quests/requirements/CompletitionRequirement.h"

namespace fern {

// Asks, and then buys the packet that skips a requirement.
class SkipPremiumAction : public QuestRequirementAction {
public:
    explicit SkipPremiumAction(const Ref<CompletitionRequirement>& requirement) : requirement_(requirement) {}

    bool isPossible() override;
    void execute(std::string_view questReqType) override;

private:
    void buy();

    const Ref<CompletitionRequirement> requirement_;
};

}  // namespace fern
