#pragma once

#include "gui/lists/GridSlot.h"

namespace fern {

class CompletitionRequirement;
class MobileQuestRequirementSlot;

// The page of one quest: who gives it, what they say, and a row for each requirement.
class QuestView : public GridSlot {
public:
    // The row is one of "c_quest" or of "c_tutorial_quest".
    QuestView(const Value& questContent, const std::vector<Ref<CompletitionRequirement>>& requirements,
              const Rectangle& page);
    ~QuestView() override;

    void destroySlot() override;
    void dispose() override;

private:
    void setupGraphics() override;
    void addGiver(double width);
    void addRows(const Rectangle& area);

    const Value questContent_;
    const Rectangle page_;
    std::vector<Ref<MobileQuestRequirementSlot>> questRequirements_;  // they outlast `destroySlot`
};

}  // namespace fern
