/*
 * Narrows the tap step to a single building. It completes at once if the site is missing,
 * completed or ready to finish; otherwise the base class marks the site and counts the awaited
 * actions.
 */
#include "quests/tutorial/steps/IngameBuildStep.h"

#include "buildings/Building.h"
#include "core/G.h"
#include "world/map/BuildingsUtil.h"
#include "world/tasks/WorldObjectActionComponent.h"

namespace fern {

Ref<Building> IngameBuildStep::site() const {
    return refCast<Building>(G::bldgsUtil->getBuilding(getSpecific()[1].text(), false));
}

void IngameBuildStep::onStart() {
    if (!site() || site()->completed || site()->readyToFinish) return onCompleted();
    IngameStep::onStart();
}

// Nothing is left to tap while the queued steps are being built.
void IngameBuildStep::watch() {
    IngameStep::watch();
    if (site() && site()->actionComponent && !site()->actionComponent->canQueueAction()) letWork();
}

// Taps are not counted down here, so the step relies on this action.
std::string IngameBuildStep::getAwaitedAction() const { return site() && !site()->completed ? "confetti_time" : ""; }

}  // namespace fern
