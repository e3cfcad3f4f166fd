#pragma once

#include <vector>

#include "platform/base/Object.h"

namespace fern {

// Placeholder: what the button of a requirement does.
class QuestRequirementAction : public Object {
public:
    static void runFirstPossible(const std::vector<Ref<QuestRequirementAction>>&) {}
};

}  // namespace fern
