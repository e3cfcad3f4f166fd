#pragma once

#include <string_view>

#include "quests/actions/QuestRequirementAction.h"

namespace fern {

// Placeholder: opening the shop at a card.
class OpenShopAction : public QuestRequirementAction {
public:
    OpenShopAction(std::string_view, std::string_view) {}
};

}  // namespace fern
