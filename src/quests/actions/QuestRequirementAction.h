#pragma once

#include <string>
#include <vector>

#include "platform/base/Object.h"

namespace fern {

// One thing that a button can do to help the player on: show the way, open a window, pay or skip.
class QuestRequirementAction : public Object {
public:
    using List = std::vector<Ref<QuestRequirementAction>>;

    // What a tap on such a button does. The type is that of the quest's requirement, if there is one.
    static void runFirstPossible(List actions, std::string_view questReqType = {});

    virtual bool isPossible() { return true; }  // always asked right before `execute`, which it may prepare
    virtual void execute(std::string_view questReqType) = 0;
};

}  // namespace fern
