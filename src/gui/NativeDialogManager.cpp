#include "gui/NativeDialogManager.h"

#include <algorithm>

#include "core/G.h"
#include "gui/MobilePopupManager.h"

namespace fern {

using platform::Device;

NativeDialogManager::NativeDialogManager() {
    Device::instance().addEventListener("status", bind(this, &NativeDialogManager::onStatus));
}

bool NativeDialogManager::addDialog(bool waitForPopups, std::string_view title, std::string_view message,
                                    std::vector<std::string> buttons, std::string_view cancel, const Answer& callback,
                                    bool isUserAnswerRequired) {
    if (title.empty() || message.empty() || (buttons.empty() && cancel.empty())) return false;
    queue_.push_back({std::string(title), std::string(message), std::move(buttons), std::string(cancel), callback,
                      waitForPopups, isUserAnswerRequired});
    showNext();
    return true;
}

void NativeDialogManager::showNext() {
    if (queue_.empty() || pending_) return;
    if (queue_.front().waitForPopups && G::popwMgr && G::popwMgr->showsWindow()) {
        // Those that need not wait go first.
        std::ranges::stable_partition(queue_, [](const DialogData& dialog) { return !dialog.waitForPopups; });
        if (queue_.front().waitForPopups)
            return G::popwMgr->noMorePopups.addOnce(bind(this, &NativeDialogManager::showNext));
    }
    show();
}

void NativeDialogManager::show() {
    pending_ = true;
    G::enterFrame.addOnce(bind(this, &NativeDialogManager::open));
}

void NativeDialogManager::open() {
    const DialogData& dialog = queue_.front();
    Device::instance().dialogBox(dialog.title, dialog.message, dialog.buttons, dialog.cancel);
}

void NativeDialogManager::onStatus(platform::StatusEvent& event) {
    const bool isAnswer = event.level == "ACTIVATED";
    if (!pending_ || (!isAnswer && event.level != "CANCELED")) return;
    if (!isAnswer && queue_.front().isUserAnswerRequired) return show();

    const DialogData dialog = std::move(queue_.front());
    queue_.pop_front();
    pending_ = false;
    showNext();
    if (isAnswer) dialog.callback(event.code);
}

}  // namespace fern
