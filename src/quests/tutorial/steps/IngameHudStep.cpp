/*
 * Opens the ribbon and points to one of its buttons. Without a ribbon the step completes at once;
 * without the button it shows no arrow and waits for the ribbon to be destroyed.
 */
#include "quests/tutorial/steps/IngameHudStep.h"

#include "core/G.h"
#include "hud/ribbons/HudRibbon.h"
#include "quests/tutorial/TutorialReach.h"
#include "quests/tutorial/TutorialStepType.h"
#include "world/camera/Camera.h"

namespace fern {

void IngameHudStep::onStart() {
    TutorialReach::openRibbon();
    const Ref<HudRibbon> ribbon = HudRibbon::getCurrentRibbon();
    if (!ribbon) return onCompleted();
    element_ = findElement(getSpecific()[0].text(), *ribbon);
    if (element_) showArrows({element_->node}, G::camera->currentZoom());
    if (element_ && getNextStepType() == TutorialStepType::INGAME_BUILD)
        element_->addListener("touchTap", bind(this, &IngameHudStep::onCompleted));
    else
        ribbon->destroyed.addOnce(bind(this, &IngameHudStep::onCompleted));
}

// The step before may have moved the button in this very frame.
std::optional<Rectangle> IngameHudStep::getBlendRect() {
    // The first call only sets wasDrawn_ and gives no rectangle; the bounds are read from the
    // second call on.
    return element_ && std::exchange(wasDrawn_, true) ? boundsOf(*element_) : std::nullopt;
}

}  // namespace fern
