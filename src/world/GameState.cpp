#include "world/GameState.h"

#include "core/analytics/Statistics.h"
#include "core/G.h"
#include "economy/GameManager.h"
#include "economy/locks/UnlockManager.h"
#include "gui/GuiLocableElements.h"
#include "gui/windows/MobilePopupManager.h"
#include "hud/bottom/MobileBottomPanel.h"
#include "hud/MobileGUI.h"
#include "hud/top/MobileTopPanel.h"
#include "media/Layers.h"
#include "quests/tutorial/Tutorial.h"
#include "world/ObjectManager.h"
#include "world/tasks/QueueManager.h"

namespace fern {

bool GameState::isInTutorial() const { return !Tutorial::isCompleted(); }

void GameState::changeState(Mode mode, const Value& extraStateInfo) {
    if (!isInFriendMode()) enter(mode, extraStateInfo);
}

void GameState::leaveVillage() { enter(NORMAL_MODE); }

void GameState::enter(Mode mode, const Value& extraStateInfo) {
    if (mode == state_) return;
    previousState_ = std::exchange(state_, mode);
    extraStateInfo_ = extraStateInfo;
    changed.dispatch();
    ActionStatistic("mode_change", {{"mode", int(state_)}}).dispatchStatistic();
}

// The top bar leads to the shop, and on from there, in any mode. The next one brings its own panel.
void GameState::endRunningMode() {
    if (state_ == FRIEND_VISIT_MARKERS) deactivateVisitMarkersMode();
    if (!isInNormalMode()) G::gameMgr->setGridVisibility(false);
    switchToNormalMode();
}

// --- Placing and moving

void GameState::activateBuildMode() { beginPlacing(BUILD_MODE); }

void GameState::activatePlaceFromStashMode() {
    if (!isInPlaceFromStashMode()) beginPlacing(PLACE_FROM_STASH_MODE);
}

void GameState::beginPlacing(Mode mode) {
    if (isInFriendMode()) return;
    endRunningMode();
    G::popwMgr->removePopupAndLockLayer();
    G::gui->bottomPanel->activateBuildGUIMode();
    changeState(mode);
}

void GameState::deactivateBuildMode() {
    G::gui->bottomPanel->deactivateBuildGUIMode();
    switchToNormalMode();
}

void GameState::activateMoveMode() {
    if (isInFriendMode()) return;
    if (G::unlockMgr->checkIfFullyLocked(GuiLocableElements::MOVE_BUTTON) || isInTutorial()) return;
    G::queueMgr->cancelQueue();
    changeState(MOVE_MODE);
    G::enterFrame.addOnce(bind(this, &GameState::showMoveLayout));
}

void GameState::showMoveLayout() {
    if (isInMoveMode()) G::gui->bottomPanel->activateBuildGUIMode();
}

// --- Planting

void GameState::activatePlantMode(std::string_view cropId, bool fromStash) {
    if (isInFriendMode()) return;
    endRunningMode();
    changeState(fromStash ? PLANT_FROM_STASH_MODE : PLANT_MODE, {{"cropId", cropId}});
    changed.addOnce(bind(this, &GameState::leavePlantMode));
    G::popwMgr->removePopupAndLockLayer();
    G::objectMgr->highlightEmptyFields();
    changed.addOnce(bind(G::gui->bottomPanel, &MobileBottomPanel::deactivatePlantMode));
    G::gui->bottomPanel->activatePlantMode();
}

void GameState::leavePlantMode() {
    G::popwMgr->setLocked(false);
    G::objectMgr->unhighlightEmptyFields();
}

// --- Friends

void GameState::activateFriendVisitMode() {
    if (isInBuildMode() || isInPlaceFromStashMode()) deactivateBuildMode();  // which lets windows open again
    endRunningMode();
    changeState(FRIEND_VISIT_MODE);
    G::gui->topPanel->activateFriendVisitMode();
    G::gui->bottomPanel->activateFriendVisitMode();
}

void GameState::activateVisitMarkersMode() {
    if (isInFriendMode()) return;
    G::layers->disableWorldTouching();
    G::layers->indicator->setVisible(false);
    G::gui->bottomPanel->activateVisitMarkersMode();
    changeState(FRIEND_VISIT_MARKERS);
}

void GameState::deactivateVisitMarkersMode() {
    G::layers->enableWorldTouching();
    G::layers->indicator->setVisible(true);
    G::gui->bottomPanel->deactivateVisitMarkersMode();
    switchToNormalMode();
}

}  // namespace fern
