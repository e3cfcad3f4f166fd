#pragma once

#include "gui/widgets/GUIContainer.h"
#include "quests/tutorial/TutorialStep.h"

namespace fern {

// Waits for a tap on one element of the HUD, the only one that takes any: [id].
class HudStep : public TutorialStep {
public:
    using TutorialStep::TutorialStep;

private:
    void onStart() override;
    std::optional<Rectangle> getBlendRect() override;
    bool isMisclick(Point place) override;
    double getBlendRadiusFactor() const override;

    Ref<GUIContainer> element_;
    bool hasPictures_ = false;
};

}  // namespace fern
