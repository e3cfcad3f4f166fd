#pragma once

#include "quests/actions/QuestRequirementAction.h"

namespace fern {

// Asks friends for a resource. The window stays open. Where there is another way to get it, that takes over once every
// neighbour has been asked.
class AskAction : public QuestRequirementAction {
public:
    AskAction(std::string_view resourceId, bool hasOtherWay) : requiredId_(resourceId), hasOtherWay_(hasOtherWay) {}

    bool isPossible() override;
    void execute(std::string_view questReqType) override;

private:
    const std::string requiredId_;
    const bool hasOtherWay_;
};

}  // namespace fern
