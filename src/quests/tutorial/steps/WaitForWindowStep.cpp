/*
 * Waits for any window that shows now to be removed, and only then looks in each frame for
 * another, so the present one cannot complete the step.
 */
#include "quests/tutorial/steps/WaitForWindowStep.h"

#include "core/G.h"
#include "gui/windows/MobilePopupManager.h"

namespace fern {

void WaitForWindowStep::onStart() {
    const Callback<> watch = bind(this, [this] { G::enterFrame.add(bind(this, &WaitForWindowStep::check)); });
    G::popwMgr->showsWindow() ? G::popwMgr->currentPopup()->removed.addOnce(watch) : watch();
}

void WaitForWindowStep::check() {
    if (G::popwMgr->showsWindow()) onCompleted();
}

}  // namespace fern
