#pragma once

#include "quests/tutorial/steps/HudAnimationStep.h"

namespace fern {

// Brings in the rest of the HUD: [id, ...].
class EndTutorialStep : public HudAnimationStep {
public:
    using HudAnimationStep::HudAnimationStep;

private:
    void onStart() override;
};

}  // namespace fern
