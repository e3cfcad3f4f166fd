/*
 * Remembers the popup that is current at the time of asking, by a weak reference that does not
 * keep it alive. Once that window is gone, `close`, `takesAlong` and `replaceBy` do nothing.
 */
#include "gui/windows/AskingWindow.h"

#include "core/G.h"
#include "gui/windows/MobilePopupManager.h"

namespace fern {

AskingWindow AskingWindow::present() {
    AskingWindow asking;
    asking.window_ = G::popwMgr->currentPopup();
    return asking;
}

bool AskingWindow::isAlone() const {
    const Ref<MobilePopupWindow>& current = G::popwMgr->currentPopup();
    // If the remembered window is gone, `lock` gives null, so any other current window that is not
    // removed counts as a stranger.
    return !current || current->isRemoved() || current == window_.lock();
}

void AskingWindow::close() const {
    if (const Ref<MobilePopupWindow> window = window_.lock()) window->remove();
}

void AskingWindow::takesAlong(const Ref<MobilePopupWindow>& question) const {
    const Ref<MobilePopupWindow> window = window_.lock();
    if (window && question) window->closing.addOnce(bind(question, &MobilePopupWindow::remove));
}

void AskingWindow::replaceBy(std::string_view name, std::vector<Value> arguments) const {
    const Ref<MobilePopupWindow> window = window_.lock();
    // The manager replaces whichever popup is current, so the attention of this window is checked
    // first.
    if (window && window->hasAttention()) G::popwMgr->removeCurrentPopupAndShowNew(name, std::move(arguments));
}

}  // namespace fern
