/*
 * Looks up one button of the current ribbon, passes it to arrange, and completes even where either
 * is missing.
 */
#include "quests/tutorial/steps/HudEditStep.h"

#include "hud/ribbons/HudRibbon.h"

namespace fern {

void HudEditStep::onStart() {
    if (const Ref<HudRibbon> ribbon = HudRibbon::getCurrentRibbon())
        if (const auto element = findElement(getSpecific()[0].text(), *ribbon)) arrange(*element, *ribbon);
    onCompleted();
}

}  // namespace fern
