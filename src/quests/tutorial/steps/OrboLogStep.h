#pragma once

#include "quests/tutorial/TutorialStep.h"

namespace fern {

// Tells the publisher how far the player has come: [event name].
class OrboLogStep : public TutorialStep {
public:
    using TutorialStep::TutorialStep;

private:
    void onStart() override;
};

}  // namespace fern
