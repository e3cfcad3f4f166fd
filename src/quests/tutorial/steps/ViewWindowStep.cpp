/*
 * Opens the window mapped to the first entry and completes when it is removed, or at once if none
 * was opened.
 */
#include "quests/tutorial/steps/ViewWindowStep.h"

#include "core/G.h"
#include "gui/windows/MobilePopupManager.h"
#include "quests/tutorial/TutorialWindowMap.h"

namespace fern {

void ViewWindowStep::onStart() {
    const Ref<MobilePopupWindow> window = openWindow();
    window ? window->removed.addOnce(bind(this, &ViewWindowStep::onCompleted)) : onCompleted();
}

Ref<MobilePopupWindow> ViewWindowStep::openWindow() const {
    const Value specific = getSpecific();
    // The span only views specific, which must outlive it. The row needs at least the window id,
    // since subspan(1) is undefined on an empty span.
    const std::span<const Value> arguments = specific.items().subspan(1);
    return G::popwMgr->addPopup(TutorialWindowMap::getPopupId(specific[0].text()),
                                {arguments.begin(), arguments.end()});
}

}  // namespace fern
