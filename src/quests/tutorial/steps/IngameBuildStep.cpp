#include "quests/tutorial/steps/IngameBuildStep.h"

#include "buildings/Building.h"
#include "core/G.h"
#include "world/tasks/WorldObjectActionComponent.h"

namespace fern {

void IngameBuildStep::onStart() {
    const Ref<Building> site = targetBuilding();
    if (!site || site->completed || site->readyToFinish) return onCompleted();
    IngameStep::onStart();
    G::enterFrame.add(bind(this, &IngameBuildStep::watchSite));
}

// Nothing is left to tap while the queued steps are being built.
void IngameBuildStep::watchSite() {
    const Ref<Building> site = targetBuilding();
    if (site && site->actionComponent && !site->actionComponent->canQueueAction()) letWork();
}

std::string IngameBuildStep::getAwaitedAction() const {
    const Ref<Building> site = targetBuilding();
    return site && !site->completed ? "confetti_time" : "";
}

}  // namespace fern
