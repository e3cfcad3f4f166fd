#pragma once

#include "quests/tutorial/steps/ViewWindowStep.h"

namespace fern {

// Opens a window and goes on at once.
class ShowWindowStep : public ViewWindowStep {
public:
    using ViewWindowStep::ViewWindowStep;

private:
    void onStart() override;
};

}  // namespace fern
