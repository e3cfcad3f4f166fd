#pragma once

#include "gui/lists/IGridSlot.h"
#include "gui/widgets/GUIContainer.h"
#include "quests/chapters/ChapterProgress.h"

namespace fern {

// The page of one chapter: its picture, how far it is, and its milestones, of which those reached retell their story.
class ChapterView : public GUIContainer, public IGridSlot {
public:
    explicit ChapterView(const Value& chapter, std::string milestoneReachedId = {});

    void init() override;
    void destroySlot() override { removeAllChildren(true); }
    bool isInitied() const override { return numChildren() > 0; }

private:
    void addProgress();
    void addButtons();
    void addMilestones();
    void share();

    const ChapterProgress progress_;
    const std::string milestoneReachedId_;
};

}  // namespace fern
