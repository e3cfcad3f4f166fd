#pragma once

#include "quests/actions/QuestRequirementAction.h"

namespace fern {

// Opens the address of a row of "c_url", which counts as read a little later.
class OpenUrlAction : public QuestRequirementAction {
public:
    explicit OpenUrlAction(std::string_view urlId) : requiredId_(urlId) {}

    void execute(std::string_view questReqType) override;

private:
    const std::string requiredId_;
};

}  // namespace fern
