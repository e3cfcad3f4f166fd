#include "hud/buttons/MobileMoreGamesButton.h"

#include "core/G.h"
#include "publisher/OrboGuiEvents.h"
#include "publisher/OrboIntegration.h"

namespace fern {

namespace {
constexpr const char* outcomes[] = {OrboGuiEvents::XPROMO_CLOSED, OrboGuiEvents::XPROMO_FAILED,
                                    OrboGuiEvents::XPROMO_OPENED};
}

MobileMoreGamesButton::MobileMoreGamesButton() : MobileHudAnimatedButton("more_games", "fx_hud_more_games_button") {
    tapped.add(bind(this, &MobileMoreGamesButton::ask));
}

// The outcome may come inside the call.
void MobileMoreGamesButton::ask() {
    isWaiting_ = true;
    for (const char* outcome : outcomes)
        G::orboIntegration->addEventListener(outcome, bind(this, &MobileMoreGamesButton::stopWaiting));
    G::orboIntegration->showMoreGames();
}

void MobileMoreGamesButton::onAnimationFinished() {
    if (isWaiting_ && !isTouched()) play("loading", -1);
}

void MobileMoreGamesButton::stopWaiting() {
    isWaiting_ = false;
    for (const char* outcome : outcomes)
        G::orboIntegration->removeEventListener(outcome, bind(this, &MobileMoreGamesButton::stopWaiting));
    showIdle();
}

void MobileMoreGamesButton::reloadTextures() {
    MobileHudAnimatedButton::reloadTextures();
    stopWaiting();
}

}  // namespace fern
