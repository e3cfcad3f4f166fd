#pragma once

#include <string_view>

#include "platform/base/Object.h"

namespace fern {

// Placeholder: the counting of what quests ask for.
class QuestRequirementDispatcher : public Object {
public:
    void update(std::string_view, std::string_view, int = 1) {}
};

}  // namespace fern
