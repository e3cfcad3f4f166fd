#pragma once

#include "quests/tutorial/TutorialStep.h"

namespace fern {

// Rearranges the ribbon: [button id, shift x, shift y, ids to hide].
class HudEditStep : public TutorialStep {
public:
    using TutorialStep::TutorialStep;

private:
    void onStart() override;
};

}  // namespace fern
