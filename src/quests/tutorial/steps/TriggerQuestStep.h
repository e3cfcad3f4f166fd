#pragma once

#include "quests/tutorial/TutorialStep.h"

namespace fern {

// Puts a tutorial quest into the quest column: [quest id].
class TriggerQuestStep : public TutorialStep {
public:
    using TutorialStep::TutorialStep;

private:
    void onStart() override;
};

}  // namespace fern
