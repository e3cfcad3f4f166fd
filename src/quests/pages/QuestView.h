#pragma once

#include "gui/lists/IGridSlot.h"
#include "gui/widgets/GUIContainer.h"

namespace fern {

class CompletitionRequirement;
class MobileQuestRequirementSlot;

// The page of one quest: who gives it, what they say, and a row for each requirement.
class QuestView : public GUIContainer, public IGridSlot {
public:
    // The row is one of "c_quest" or of "c_tutorial_quest".
    QuestView(const Value& questContent, const std::vector<Ref<CompletitionRequirement>>& requirements);
    ~QuestView() override;

    void init() override;
    void destroySlot() override;
    bool isInitied() const override { return numChildren() > 0; }
    void dispose() override;

private:
    void addRows();

    const Value questContent_;
    std::vector<Ref<MobileQuestRequirementSlot>> questRequirements_;  // they outlast `destroySlot`
};

}  // namespace fern
