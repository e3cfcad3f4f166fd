#pragma once

#include "quests/tutorial/TutorialStep.h"

namespace fern {

// Waits for the confetti over a building that has just been finished.
class BuildingAnimationStep : public TutorialStep {
public:
    using TutorialStep::TutorialStep;

private:
    void onStart() override;
};

}  // namespace fern
