#include "quests/tutorial/steps/EndTutorialStep.h"

#include "core/G.h"
#include "hud/bottom/MobileBottomPanel.h"
#include "hud/MobileGUI.h"
#include "hud/modes/MobileNormalMode.h"

namespace fern {

void EndTutorialStep::onStart() {
    const Value ids = getSpecific();
    for (const Value& id : ids.items())
        if (G::gui->bottomPanel->normalMode->hasElement(id.text())) reveal(id.text(), {});  // not all devices have all
    onCompleted();
}

}  // namespace fern
