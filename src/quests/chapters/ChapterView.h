#pragma once

#include "gui/lists/GridSlot.h"
#include "quests/chapters/ChapterProgress.h"

namespace fern {

// The page of one chapter: its picture, how far it is, and its milestones, of which those reached retell their story.
class ChapterView : public GridSlot {
public:
    ChapterView(const ChapterProgress& progress, const Rectangle& page, std::string milestoneReachedId = {});

private:
    void setupGraphics() override;
    void addProgress(Point place);
    void addMilestones(const Rectangle& area);
    void addButtons(double top);
    void share();

    const ChapterProgress progress_;
    const Rectangle page_;
    const std::string milestoneReachedId_;
};

}  // namespace fern
