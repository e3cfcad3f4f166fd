/*
 * Reports one event name and completes at the next enterFrame rather than within onStart.
 */
#include "quests/tutorial/steps/OrboLogStep.h"

#include "core/G.h"
#include "publisher/OrboIntegration.h"

namespace fern {

void OrboLogStep::onStart() {
    G::orboIntegration->report(getSpecific()[0].text());
    G::enterFrame.addOnce(bind(this, &OrboLogStep::onCompleted));
}

}  // namespace fern
