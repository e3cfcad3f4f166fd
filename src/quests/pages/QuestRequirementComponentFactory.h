#pragma once

#include "quests/pages/QuestRequirementComponent.h"

namespace fern {

class CompletitionRequirement;

// Decides what the buttons beside a requirement do, by its type and by the village as it is now.
struct QuestRequirementComponentFactory {
    static Ref<QuestRequirementComponent> getQuestRequirementComponent(std::string_view questId,
                                                                       const Ref<CompletitionRequirement>& requirement);
};

}  // namespace fern
