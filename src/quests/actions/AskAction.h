#pragma once

#include "quests/actions/QuestRequirementAction.h"

namespace fern {

// Asks friends for a resource. The window stays open.
class AskAction : public QuestRequirementAction {
public:
    explicit AskAction(std::string_view resourceId) : requiredId_(resourceId) {}

    void execute(std::string_view questReqType) override;

private:
    const std::string requiredId_;
};

}  // namespace fern
