#pragma once

#include "platform/base/Value.h"
#include "quests/actions/QuestRequirementAction.h"

namespace fern {

// Opens any window in place of the current one.
class OpenPopupAction : public QuestRequirementAction {
public:
    explicit OpenPopupAction(std::string_view name, std::vector<Value> arguments = {}, bool accessibleAtFriend = false);

    bool isPossible() override;
    void execute(std::string_view questReqType) override;

private:
    const std::string name_;
    const std::vector<Value> arguments_;
    const bool accessibleAtFriend_;
};

}  // namespace fern
