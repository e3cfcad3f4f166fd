/*
 * Pauses the round in the constructor and resumes it in destroy, whichever answer was given. After
 * a yes, quit has already stopped the round, and resume returns at once on a finished one.
 */
#include "characters/minigame/MobileQuitMinigamePopup.h"

#include "characters/minigame/MinigameManager.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/MobilePopupManager.h"

namespace fern {

namespace {

constexpr int headerText = 7121;
constexpr int questionText = 7130;
constexpr int noText = 3907;
constexpr int yesText = 3906;

}  // namespace

Ref<MobilePopupWindow> MobileQuitMinigamePopup::create(const Value& arguments) {
    // The first argument is the id of the game window, which quit removes.
    return make<MobileQuitMinigamePopup>(arguments[0].toText());
}

MobileQuitMinigamePopup::MobileQuitMinigamePopup(std::string gamePopupId) : gamePopupId_(std::move(gamePopupId)) {
    G::minigameMgr->pause();
}

void MobileQuitMinigamePopup::setup() {
    const auto cancel =
        make<GUIButton>("cancel", "button_mobile_red_ipad", G::cnt->getLockit(noText),
                        bind(this, [this] { answer(nullptr); }), ButtonOptions{.closesCurrentPopup = true});
    const auto ok = make<GUIButton>("ok", "button_mobile_green_ipad", G::cnt->getLockit(yesText),
                                    bind(this, [this] { answer(bind(this, &MobileQuitMinigamePopup::quit)); }));
    setupGraphics(G::cnt->getLockit(headerText), G::cnt->getLockit(questionText), {cancel, ok});
}

void MobileQuitMinigamePopup::quit() {
    // Stopped before the window goes: stop tells the listeners, so that the result is booked,
    // while the game window's remove drops them and would end the round unheard.
    G::minigameMgr->stop();
    G::popwMgr->removePopup(gamePopupId_);
}

void MobileQuitMinigamePopup::destroy() {
    G::minigameMgr->resume();
    MobileTutorInfoPopup::destroy();
}

}  // namespace fern
