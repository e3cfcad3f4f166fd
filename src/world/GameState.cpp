/*
 * Moves the game from one mode to another and brings windows, grid, touches and signs into line
 * with it. A table holds the panel and effects of the modes; `enter` applies a row, then tells the
 * listeners. Other requests pass through `begin`, which refuses them during a visit, but
 * `leaveVillage` goes straight to `enter`. A listener may switch the mode again inside `enter`, so
 * `begin` and `changeState` compare `state_` afterwards instead of assuming success.
 */
#include "world/GameState.h"

#include <algorithm>

#include "buildings/Purchase.h"
#include "core/analytics/Statistics.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "economy/locks/UnlockManager.h"
#include "gui/GuiLocableElements.h"
#include "gui/windows/MobilePopupManager.h"
#include "hud/bottom/MobileBottomPanel.h"
#include "hud/MobileGUI.h"
#include "hud/modes/MobileMode.h"
#include "hud/top/MobileTopPanel.h"
#include "media/Layers.h"
#include "quests/tutorial/Tutorial.h"
#include "world/GameManager.h"
#include "world/ObjectManager.h"
#include "world/tasks/QueueManager.h"

namespace fern {

namespace {

enum Effect : unsigned {
    showsGrid = 1,
    windowsWait = 2,
    villageRests = 4,  // it takes no touches, and shows no signs
    noFights = 8,      // enemies and guards take no taps
};

struct Setting {
    GameState::Mode mode;
    MobileMode::Id panelMode;
    unsigned effects = 0;

    bool has(Effect effect) const { return effects & effect; }
};

// A mode without a row, such as SELL_MODE, is given the first one, so the normal mode must stay at
// the top.
constexpr Setting settings[] = {
    {GameState::NORMAL_MODE, MobileMode::NORMAL_MODE},
    {GameState::BUILD_MODE, MobileMode::EDIT_MODE, showsGrid | windowsWait | noFights},
    {GameState::PLACE_FROM_STASH_MODE, MobileMode::EDIT_MODE, showsGrid | windowsWait},
    {GameState::MOVE_MODE, MobileMode::EDIT_MODE, showsGrid | noFights},
    {GameState::PLANT_MODE, MobileMode::PLANT_MODE, windowsWait},
    {GameState::PLANT_FROM_STASH_MODE, MobileMode::PLANT_MODE, windowsWait},
    {GameState::WAND_MODE, MobileMode::WAND_MODE, noFights},
    {GameState::FRIEND_VISIT_MODE, MobileMode::FRIEND_VISIT},
    {GameState::FRIEND_VISIT_MARKERS, MobileMode::FRIEND_MARKERS, villageRests},
};

const Setting& settingOf(GameState::Mode mode) {
    const auto* setting = std::ranges::find(settings, mode, &Setting::mode);
    return setting == std::end(settings) ? settings[0] : *setting;
}

}  // namespace

bool GameState::isInTutorial() const { return !Tutorial::isCompleted(); }

int GameState::panelMode() const { return settingOf(state_).panelMode; }

bool GameState::allowsFights() const { return !settingOf(state_).has(noFights); }

// --- Beginning and ending

bool GameState::begin(Mode mode, const Value& extraStateInfo) {
    if (isInFriendMode()) return false;
    enter(mode, extraStateInfo);
    return state_ == mode;
}

// Asked for again, the present mode goes on. But the window that led here closes, and the crop chosen last is sown.
void GameState::enter(Mode mode, const Value& extraStateInfo) {
    const Setting& setting = settingOf(mode);
    // Windows are dealt with even when the mode stays the same, so this stands before the early
    // return. A mode that does not make them wait lifts the lock it finds.
    if (setting.has(windowsWait))
        G::popwMgr->removePopupAndLockLayer();
    else if (G::popwMgr->getLocked())
        G::popwMgr->setLocked(false);
    extraStateInfo_ = extraStateInfo;
    if (mode == state_) return;

    // Must run under the old mode: after the exchange `isInPlantMode` answers for the new one, and
    // the glow could stay on the fields.
    if (isInPlantMode()) G::objectMgr->unhighlightEmptyFields();
    previousState_ = std::exchange(state_, mode);
    G::gameMgr->setGridVisibility(setting.has(showsGrid));
    setting.has(villageRests) ? G::layers->disableWorldTouching() : G::layers->enableWorldTouching();
    G::layers->indicator->setVisible(!setting.has(villageRests));

    changed.dispatch();
    ActionStatistic("mode_change", {{"mode", int(state_)}}).dispatchStatistic();
    if (isInPlantMode()) G::objectMgr->highlightEmptyFields();  // every object has just lost its glow
}

bool GameState::changeState(Mode mode, const Value& extraStateInfo) {
    // Asked for MOVE_MODE while planting, this begins NORMAL_MODE and returns false; a second
    // request can then get there.
    if (mode != state_) begin(isInPlantMode() ? NORMAL_MODE : mode, extraStateInfo);
    return mode == state_;
}

void GameState::leaveVillage() {
    if (state_ != NORMAL_MODE) enter(NORMAL_MODE);
}

// --- The modes that need more

bool GameState::activateMoveMode() {
    if (isInFriendMode() || isInTutorial() || G::unlockMgr->checkIfFullyLocked(GuiLocableElements::MOVE_BUTTON))
        return false;
    // Comes after the checks, so that a request refused there leaves the queue as it is.
    G::queueMgr->cancelQueue();
    return begin(MOVE_MODE);
}

bool GameState::activatePlantMode(std::string_view cropId, bool fromStash) {
    const Value price = Purchase::priceOf(G::cnt->getData(Tables::CROPS, cropId));
    // Uses `begin` because `changeState` would end planting when another crop is chosen. `enter`
    // stores the new crop and price even if the mode stays.
    if (!begin(fromStash ? PLANT_FROM_STASH_MODE : PLANT_MODE, {{"cropId", cropId}, {"price", price}})) return false;
    G::gui->bottomPanel->activatePlantMode();  // with the crop, which may be another than before
    return true;
}

// A visit leaves the hero as he is, and he hides while something is being placed.
void GameState::activateFriendVisitMode() {
    // On the way from one friend to the next, this and the following call are both refused; the
    // mode stays, and only the panels are set up anew.
    switchToNormalMode();
    begin(FRIEND_VISIT_MODE);
    G::gui->topPanel->activateFriendVisitMode();
    G::gui->bottomPanel->activateFriendVisitMode();
}

}  // namespace fern
