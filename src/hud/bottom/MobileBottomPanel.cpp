#include "hud/bottom/MobileBottomPanel.h"

#include "core/G.h"
#include "economy/GameManager.h"
#include "gui/windows/MobilePopupManager.h"
#include "media/SoundEffectManager.h"
#include "world/GameState.h"

namespace fern {

void MobileBottomPanel::activateBuildGUIMode() { G::gameMgr->setGridVisibility(true); }

void MobileBottomPanel::deactivateBuildGUIMode() {
    if (G::popwMgr->getLocked()) G::popwMgr->setLocked(false);
    G::gameMgr->setGridVisibility(false);
    G::stateMgr->switchToNormalMode();
}

void MobileBottomPanel::cancelBuild() {
    placingCancelled.dispatch();
    placingCancelled.removeAll();
    deactivateBuildGUIMode();
    G::sndEffectMgr->playEffect("cancel_button_click");
}

void MobileBottomPanel::deactivatePlantMode() { G::stateMgr->switchToNormalMode(); }

}  // namespace fern
