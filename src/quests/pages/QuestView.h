#pragma once

#include "gui/lists/GridSlot.h"

namespace fern {

class CompletitionRequirement;
class MobileQuestRequirementSlot;

// The page of one quest: who gives it, what they say, and a row for each requirement.
class QuestView : public GridSlot {
public:
    // The row is one of "c_quest" or of "c_tutorial_quest".
    QuestView(const Value& questContent, const std::vector<Ref<CompletitionRequirement>>& requirements);
    ~QuestView() override;

    void destroySlot() override;
    void dispose() override;

private:
    void setupGraphics() override;
    void addRows();

    const Value questContent_;
    std::vector<Ref<MobileQuestRequirementSlot>> questRequirements_;  // they outlast `destroySlot`
};

}  // namespace fern
