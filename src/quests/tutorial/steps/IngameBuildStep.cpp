#include "quests/tutorial/steps/IngameBuildStep.h"

#include "buildings/Building.h"

namespace fern {

void IngameBuildStep::onStart() {
    const Ref<Building> site = targetBuilding();
    if (!site || site->completed || site->readyToFinish) return onCompleted();
    IngameStep::onStart();
}

std::string IngameBuildStep::getAwaitedAction() const {
    const Ref<Building> site = targetBuilding();
    return site && !site->completed ? "confetti_time" : "";
}

}  // namespace fern
