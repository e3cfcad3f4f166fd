/*
 * Reveals each listed element, then completes without waiting for their animations.
 */
#include "quests/tutorial/steps/EndTutorialStep.h"

namespace fern {

void EndTutorialStep::onStart() {
    const Value ids = getSpecific();
    for (const Value& id : ids.items()) reveal(id.text(), {});
    onCompleted();
}

}  // namespace fern
