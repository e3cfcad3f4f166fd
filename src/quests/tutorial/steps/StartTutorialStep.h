#pragma once

#include "quests/tutorial/TutorialStep.h"

namespace fern {

// Adds the first elements to the HUD: [id, ...].
class StartTutorialStep : public TutorialStep {
public:
    using TutorialStep::TutorialStep;

private:
    void onStart() override;
};

}  // namespace fern
