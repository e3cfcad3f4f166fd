/*
 * Sends a request to the publisher integration on a tap and shows a waiting animation until one of
 * three outcomes comes back. ask() sets the flag and the listeners, and onAnimationFinished()
 * turns to "loading" once the animation before it has ended. An outcome or a reload of the
 * textures ends the wait through stopWaiting().
 */
#include "hud/buttons/MobileMoreGamesButton.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/GUIFloatingText.h"
#include "media/Layers.h"
#include "publisher/OrboGuiEvents.h"
#include "publisher/OrboIntegration.h"

namespace fern {

namespace {
constexpr int noOtherGamesText = 7272;
constexpr const char* outcomes[] = {OrboGuiEvents::XPROMO_CLOSED, OrboGuiEvents::XPROMO_FAILED,
                                    OrboGuiEvents::XPROMO_OPENED};
}  // namespace

MobileMoreGamesButton::MobileMoreGamesButton() : MobileHudAnimatedButton("more_games", "fx_hud_more_games_button") {
    tapped.add(bind(this, &MobileMoreGamesButton::ask));
}

// The outcome may come inside the call.
void MobileMoreGamesButton::ask() {
    // Set before the request: if it were set after, an answer given inside the call would be
    // overwritten and the button would stay busy.
    isWaiting_ = true;
    for (const char* outcome : outcomes)
        G::orboIntegration->addEventListener(outcome, bind(this, &MobileMoreGamesButton::onOutcome));
    G::orboIntegration->showMoreGames();
}

void MobileMoreGamesButton::onAnimationFinished() {
    if (isWaiting_ && !isTouched()) play("loading", -1);
}

void MobileMoreGamesButton::onOutcome(platform::Event& outcome) {
    stopWaiting();
    if (outcome.type != OrboGuiEvents::XPROMO_FAILED) return;
    GUIFloatingText::show(G::cnt->getLockit(noOtherGamesText), {double(x()), y() - 90.0},
                          {.parent = G::layers->guiLayer});
}

void MobileMoreGamesButton::stopWaiting() {
    isWaiting_ = false;
    // One outcome ends the wait, so the listeners for the other two go with it.
    for (const char* outcome : outcomes)
        G::orboIntegration->removeEventListener(outcome, bind(this, &MobileMoreGamesButton::onOutcome));
    showIdle();
}

void MobileMoreGamesButton::reloadTextures() {
    MobileHudAnimatedButton::reloadTextures();
    // A reload gives up the wait, and an answer that comes later finds no listener here.
    stopWaiting();
}

}  // namespace fern
