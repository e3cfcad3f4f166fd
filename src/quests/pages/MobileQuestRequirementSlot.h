#pragma once

#include "gui/lists/IGridSlot.h"
#include "gui/widgets/GUIContainer.h"

namespace fern {

class CompletitionRequirement;
class QuestRequirementComponent;

// One requirement on the page of a quest: picture, text, progress, and up to two buttons until it is ticked.
class MobileQuestRequirementSlot : public GUIContainer, public IGridSlot {
public:
    MobileQuestRequirementSlot(const Ref<CompletitionRequirement>& requirement, std::string_view questId);
    ~MobileQuestRequirementSlot() override;

    void init() override;
    void destroySlot() override;
    bool isInitied() const override { return bool(requirementText_); }
    void dispose() override;

private:
    void setupGraphics();
    void checkIfProgressChanged();

    const Ref<CompletitionRequirement> requirement_;
    const std::string questId_;
    Ref<QuestRequirementComponent> reqComponent_;  // chosen when the row is first built, and kept
    Ref<GUITextField> requirementText_;
    Ref<GUIContainer> buttons_;
};

}  // namespace fern
