#pragma once

#include "quests/actions/QuestRequirementAction.h"

namespace fern {

// Does what a row of "c_custom_action" names.
class CustomAction : public QuestRequirementAction {
public:
    explicit CustomAction(std::string_view actionId) : requiredId_(actionId) {}

    void execute(std::string_view questReqType) override;

private:
    const std::string requiredId_;
};

}  // namespace fern
