/*
 * Uses the inherited openWindow but does not wait for the window's removal.
 */
#include "quests/tutorial/steps/ShowWindowStep.h"

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

void ShowWindowStep::onStart() {
    openWindow();
    onCompleted();
}

}  // namespace fern
