#pragma once

#include "quests/tutorial/TutorialStep.h"

namespace fern {

// Moves the view to an object, and has the hero follow if asked to: [its class, its id, shift x and y in tiles, true].
class CameraStep : public TutorialStep {
public:
    using TutorialStep::TutorialStep;

private:
    void onStart() override;
};

}  // namespace fern
