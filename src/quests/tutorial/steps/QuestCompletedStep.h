#pragma once

#include "quests/tutorial/TutorialStep.h"

namespace fern {

// Celebrates a tutorial quest, and takes its icon away: [quest id].
class QuestCompletedStep : public TutorialStep {
public:
    using TutorialStep::TutorialStep;

private:
    void onStart() override;
};

}  // namespace fern
