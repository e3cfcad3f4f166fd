#pragma once

#include "gui/dialogs/PriceQuestion.h"
#include "quests/actions/QuestRequirementAction.h"
#include "quests/requirements/CompletitionRequirement.h"

namespace fern {

// Asks, and then pays hearts for what is still missing of a resource.
class SkipHeartsAction : public QuestRequirementAction {
public:
    SkipHeartsAction(const Ref<CompletitionRequirement>& requirement, std::string_view questId)
        : requirement_(requirement), questId_(questId) {}

    PriceTag price();  // for what is missing then

    bool isPossible() override;
    void execute(std::string_view questReqType) override;

private:
    int hearts() const;
    void pay();

    const Ref<CompletitionRequirement> requirement_;
    const std::string questId_;
};

}  // namespace fern
