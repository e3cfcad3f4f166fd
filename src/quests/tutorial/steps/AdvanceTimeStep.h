#pragma once

#include "lumencore/clips/Clip.h"
#include "quests/tutorial/TutorialStep.h"

namespace fern {

// Lets time fly behind a clock, and ends the waits of objects: [their class, their id, unused, plays of the clock].
class AdvanceTimeStep : public TutorialStep {
public:
    using TutorialStep::TutorialStep;

private:
    void onStart() override;
    void playClock();
    void onCompleting() override;
    void onReleased() override;

    const Ref<lumencore::Node> clock_ = make<lumencore::Node>();
    Ref<lumencore::Clip> clip_;
};

}  // namespace fern
