/*
 * Completes when the confetti clip finishes, or at once if there is none, since no event would
 * then end the step.
 */
#include "quests/tutorial/steps/BuildingAnimationStep.h"

#include "buildings/construction/Celebration.h"

namespace fern {

void BuildingAnimationStep::onStart() {
    const Ref<lumencore::Clip> confetti = Celebration::getClip();
    if (!confetti) return onCompleted();
    confetti->addSingleTimeListener(lumencore::Clip::ANIMATION_FINISHED,
                                    bind(this, &BuildingAnimationStep::onCompleted));
}

}  // namespace fern
