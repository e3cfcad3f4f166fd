#pragma once

#include "gui/widgets/GUIContainer.h"
#include "quests/tutorial/TutorialStep.h"

namespace fern {

// Waits until the ribbon closes, or before a building step for the tap on its button: [button id].
class IngameHudStep : public TutorialStep {
public:
    using TutorialStep::TutorialStep;

private:
    void onStart() override;
    std::optional<Rectangle> getBlendRect() override;

    Ref<GUIContainer> element_;
    bool wasDrawn_ = false;
};

}  // namespace fern
