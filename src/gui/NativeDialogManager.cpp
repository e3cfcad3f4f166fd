/*
 * Runs a queue of system dialog boxes, of which one at most is open. addDialog appends an entry
 * and showNext picks the front one; show sets pending_ and has it opened on the next frame;
 * onStatus takes the answer, removes the entry and starts the next. While pending_ is set the
 * front must stay the dialog on screen, since onStatus credits the answer to it, so showNext
 * returns before it reorders anything.
 */
#include "gui/NativeDialogManager.h"

#include <algorithm>

#include "core/BuildConfig.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "economy/Player.h"
#include "gui/windows/MobilePopupManager.h"
#include "link/ClientToServer.h"
#include "platform/run/Clock.h"
#include "quests/tutorial/Tutorial.h"

namespace fern {

using platform::Clock;
using platform::Device;

namespace {

// Text ids for getLockit. The text of rateText is both the button's label and what onRateAnswer
// compares the answer with.
constexpr int rateTitleText = 4468;
constexpr int rateQuestionText = 4465;
constexpr int rateText = 4467;
constexpr int laterText = 4466;
constexpr int regretText = 4533;
constexpr int noProgramText = 7283;
constexpr int okText = 159;

constexpr std::string_view ratedEffect = "did_rate_app", lastAsked = "last_rate_timestamp";

}  // namespace

NativeDialogManager::NativeDialogManager() {
    Device::instance().addEventListener("status", bind(this, &NativeDialogManager::onStatus));
    Device::instance().nothingOpened.add(bind(this, &NativeDialogManager::onNothingOpened));
}

bool NativeDialogManager::addDialog(bool waitForPopups, std::string_view title, std::string_view message,
                                    std::vector<std::string> buttons, std::string_view cancel, const Answer& callback,
                                    bool isUserAnswerRequired) {
    if (title.empty() || message.empty() || (buttons.empty() && cancel.empty())) return false;
    if (!Device::instance().facts.present) return false;  // nobody could answer it
    queue_.push_back({std::string(title), std::string(message), std::move(buttons), std::string(cancel), callback,
                      waitForPopups, isUserAnswerRequired});
    showNext();
    return true;
}

bool NativeDialogManager::isHeldBack(const DialogData& dialog) const {
    return dialog.waitForPopups && G::popwMgr && (G::popwMgr->showsWindow() || G::popwMgr->getLocked());
}

void NativeDialogManager::showNext() {
    if (queue_.empty() || pending_) return;
    if (isHeldBack(queue_.front())) {
        // Those that need not wait go first.
        std::stable_partition(queue_.begin(), queue_.end(),
                              [](const DialogData& dialog) { return !dialog.waitForPopups; });
        // From W1, F1, W2, where only F1 need not wait, comes F1, W1, W2: each group keeps its
        // order of arrival. If the front still waits, all do, and the queue rests until
        // noMorePopups.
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
    // A cancelled dialog that needs an answer stays at the front with pending_ set, and opens
    // again on the next frame.
    if (!isAnswer && queue_.front().isUserAnswerRequired) return show();

    // Moved out first, as pop_front destroys the entry. The callback runs last, when the queue is
    // in order again, so it may add dialogs itself; a cancel does not call it.
    const DialogData dialog = std::move(queue_.front());
    queue_.pop_front();
    pending_ = false;
    showNext();
    if (isAnswer) dialog.callback(event.code);
}

void NativeDialogManager::onNothingOpened() {
    addDialog(false, G::cnt->getLockit(regretText), G::cnt->getLockit(noProgramText), {G::cnt->getLockit(okText)});
}

// --- The rate prompt

void NativeDialogManager::showRateDialogIfAvailable() {
    constexpr int minutesOfPlay = 30, secondsOfRest = 24 * 60 * 60;
    if (G::isEffectActive(ratedEffect) || !Tutorial::isCompleted()) return;
    // In milliseconds: 30 * 60,000 = 1,800,000.
    if (Clock::now() < minutesOfPlay * 60'000) return;
    const int last = G::player->getCharacteristic(lastAsked);
    // 0 means that no time is on record. After a refusal at 1,000 the next question may come from
    // 87,400 on.
    if (last != 0 && Clock::secondsSince1970() < last + secondsOfRest) return;

    addDialog(false, G::cnt->getLockit(rateTitleText), G::cnt->getLockit(rateQuestionText),
              {G::cnt->getLockit(rateText)}, G::cnt->getLockit(laterText),
              bind(this, &NativeDialogManager::onRateAnswer));
}

void NativeDialogManager::onRateAnswer(const std::string& answer) {
    const std::int64_t now = Clock::secondsSince1970();
    const bool didRate = answer == G::cnt->getLockit(rateText);
    G::c2s->setRateState(now, didRate);
    // Only a refusal stores the time; after a rating, the effect pushed below is what keeps
    // showRateDialogIfAvailable from asking.
    if (!didRate) return G::player->setCharacteristic(lastAsked, int(now));
    G::globalEffects.push(ratedEffect);
    platform::openAddress(BuildConfig::storeReviewURL);
}

}  // namespace fern
