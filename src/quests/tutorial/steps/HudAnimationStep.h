#pragma once

#include "quests/tutorial/TutorialStep.h"

namespace fern {

// Brings an element of the HUD onto the screen: ["hud", id].
class HudAnimationStep : public TutorialStep {
public:
    using TutorialStep::TutorialStep;

protected:
    void onStart() override;
    bool reveal(std::string_view id, const Callback<>& done) const;  // false when there is no such element
};

}  // namespace fern
