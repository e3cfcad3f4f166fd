/*
 * Reads the whole row as a list of ids, adds them in order to the bottom panel's normal mode, and
 * completes.
 */
#include "quests/tutorial/steps/StartTutorialStep.h"

#include "core/G.h"
#include "hud/bottom/MobileBottomPanel.h"
#include "hud/MobileGUI.h"
#include "hud/modes/MobileNormalMode.h"

namespace fern {

void StartTutorialStep::onStart() {
    const Value ids = getSpecific();
    for (const Value& id : ids.items()) G::gui->bottomPanel->normalMode->addElement(id.text());
    onCompleted();
}

}  // namespace fern
