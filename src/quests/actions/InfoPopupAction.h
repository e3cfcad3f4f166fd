#pragma once

#include "quests/actions/QuestRequirementAction.h"

namespace fern {

// Placeholder: showing a hint.
class InfoPopupAction : public QuestRequirementAction {
public:
    InfoPopupAction(int, int) {}
};

}  // namespace fern
