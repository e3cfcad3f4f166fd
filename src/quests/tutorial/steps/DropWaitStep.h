#pragma once

#include "quests/tutorial/TutorialStep.h"

namespace fern {

// A pause: [seconds].
class DropWaitStep : public TutorialStep {
public:
    using TutorialStep::TutorialStep;

private:
    void onStart() override;
};

}  // namespace fern
