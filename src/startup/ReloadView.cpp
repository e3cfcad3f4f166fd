/*
 * Covers the game with a waiting picture and asks the player whether to go on. The dialog methods
 * differ just in their texts; askToTryAgain() shows them and passes the answer on. Picture and
 * dialog are independent of each other, so a caller that shows the waiting screen must also hide
 * it.
 */
#include "startup/ReloadView.h"

#include "core/Common.h"
#include "core/content/Content.h"
#include "core/content/LanguageManager.h"
#include "core/G.h"
#include "gui/NativeDialogManager.h"
#include "media/Spinner.h"
#include "platform/base/Utf.h"
#include "platform/device/Device.h"
#include "platform/run/Application.h"
#include "platform/run/Tween.h"
#include "platform/stage/Stage.h"
#include "startup/MenuWindow.h"

namespace fern {

namespace {

constexpr int breakTitleText = 3383;
constexpr int breakText = 4286;
constexpr int offlineTitleText = 4058;
constexpr int offlineText = 4059;
constexpr int tryAgainText = 4060;
constexpr int secondLoginText = 4427;
constexpr int playHereText = 4306;

struct Texts {
    std::string title, message, button;
};

bool isDesktop(std::string_view system) {
    return system.find("Windows") != system.npos || toLower(system).find("mac os") != std::string::npos;
}

Texts reconnectTexts() {
    // A desktop system gives false here even with a working network, and so gets the offline
    // texts.
    const bool online =
        platform::Application::isNetworkReachable() && !isDesktop(platform::Device::instance().facts.operatingSystem);
    // One text is tested for the whole language. Until it is there, the built-in English has to
    // do.
    if (G::languageMgr->hasText(tryAgainText))
        return {G::cnt->getLockit(online ? breakTitleText : offlineTitleText),
                G::cnt->getLockit(online ? breakText : offlineText), G::cnt->getLockit(tryAgainText)};

    // The language is not there yet.
    return {Common::getAppName(),
            online ? "It looks, we've got a technical break! Stay tuned and try for a moment!"
                   : "You can't play offline. This game requires Internet connection. Please, go online!",
            "Refresh"};
}

// Where nothing can be asked, the answer is yes.
void askToTryAgain(const Texts& texts, const Callback<>& chosen) {
    // There is a single button, so its name is ignored and any answer counts as consent.
    const auto answer = unowned([chosen](const std::string&) { chosen(); });
    if (G::dialogMgr->addDialog(false, texts.title, texts.message, {texts.button}, "", answer, true)) return;
    // The delay lets the caller finish before the choice runs, and keeps repeated failures from
    // calling each other without a pause.
    platform::Tween::delayedCall(0.5, chosen);
}

}  // namespace

// Both are defined here because the header only declares RefreshBackground, while image_ needs the
// whole type.
ReloadView::ReloadView() = default;
ReloadView::~ReloadView() = default;

void ReloadView::showWaitingScreen() {
    if (!image_) image_ = make<RefreshBackground>();
    G::stage->addChild(image_);
    // Must name the same category as hideWaitingScreen(), or the indicator would stay.
    Spinner::showCategory(Spinner::EMPTY_CATEGORY);
}

void ReloadView::hideWaitingScreen() {
    if (image_) image_->removeFromParent();
    Spinner::hide(Spinner::EMPTY_CATEGORY);
}

void ReloadView::showReconnectDialog(const Callback<>& chosen) { askToTryAgain(reconnectTexts(), chosen); }

void ReloadView::showSecondLoginDialog(const Callback<>& chosen) {
    askToTryAgain({Common::getAppName(), G::cnt->getLockit(secondLoginText), G::cnt->getLockit(playHereText)}, chosen);
}

void ReloadView::showDamageDialog(const Callback<>& chosen) {
    // These texts are built in, since a damaged package may lack the language as well.
    askToTryAgain({"Something is missing",
                   "Some of the game's files cannot be read. If trying again does not help, "
                   "please install the game anew.",
                   "Try again"},
                  chosen);
}

}  // namespace fern
