/*
 * Completes through a delayed call, after the whole number of seconds in argument 0.
 */
#include "quests/tutorial/steps/DropWaitStep.h"

#include "platform/run/Tween.h"

namespace fern {

void DropWaitStep::onStart() {
    platform::Tween::delayedCall(getSpecific()[0].toInt(), bind(this, &DropWaitStep::onCompleted));
}

}  // namespace fern
