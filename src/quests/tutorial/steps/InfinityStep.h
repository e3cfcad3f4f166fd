#pragma once

#include "quests/tutorial/TutorialStep.h"

namespace fern {

// Makes objects wait for ever: [their class, their id].
class InfinityStep : public TutorialStep {
public:
    using TutorialStep::TutorialStep;

private:
    void onStart() override;
};

}  // namespace fern
