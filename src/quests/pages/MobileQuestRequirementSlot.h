#pragma once

#include "gui/lists/IGridSlot.h"
#include "gui/widgets/GUIContainer.h"

namespace fern {

class CompletitionRequirement;
class GUIProgressBar;
class QuestRequirementComponent;

// One requirement on the page of a quest: picture, text, progress, and up to two buttons until it is ticked. The
// buttons stand beside the rest, on a high card below it.
class MobileQuestRequirementSlot : public GUIContainer, public IGridSlot {
public:
    MobileQuestRequirementSlot(const Ref<CompletitionRequirement>& requirement, std::string_view questId);
    ~MobileQuestRequirementSlot() override;

    void setSize(Point size) { size_ = size; }
    void init() override;
    void destroySlot() override;
    bool isInitied() const override { return bool(progress_); }
    void dispose() override;

private:
    void setupGraphics();
    void addButtons();
    bool isHigh() const { return size_.y > 220; }
    void centerTask();  // once the tutorial has hidden the buttons
    void checkIfProgressChanged();

    const Ref<CompletitionRequirement> requirement_;
    const std::string questId_;
    Ref<QuestRequirementComponent> reqComponent_;  // chosen when the row is first built, and kept
    Point size_{600, 134};
    Ref<GUIProgressBar> progress_;
    Ref<GUIContainer> upperPart_, task_, buttons_, tick_;
    Ref<GUIButton> skipButton_;
};

}  // namespace fern
