/*
 * Adds a HUD element, starts its animation and completes when that ends, or at once if there is
 * nothing to animate.
 */
#include "quests/tutorial/steps/HudAnimationStep.h"

#include "core/G.h"
#include "hud/bottom/MobileBottomPanel.h"
#include "hud/MobileGUI.h"
#include "hud/modes/MobileNormalMode.h"
#include "quests/tutorial/ITutorialAnimation.h"

namespace fern {

void HudAnimationStep::onStart() {
    if (!reveal(getSpecific()[1].text(), bind(this, &HudAnimationStep::onCompleted))) onCompleted();
}

bool HudAnimationStep::reveal(std::string_view id, const Callback<>& done) const {
    G::gui->bottomPanel->normalMode->addElement(id);
    // Null for a missing element as well as for one without an animation; done is not passed on
    // then.
    auto* const element = dynamic_cast<ITutorialAnimation*>(findElement(id, *G::gui).get());
    if (element) element->startTutorialAnimation(done);
    return element != nullptr;
}

}  // namespace fern
