#pragma once

#include "quests/tutorial/TutorialStep.h"

namespace fern {

// Waits for the next window, after the one that shows now.
class WaitForWindowStep : public TutorialStep {
public:
    using TutorialStep::TutorialStep;

private:
    void onStart() override;
    void check();
};

}  // namespace fern
