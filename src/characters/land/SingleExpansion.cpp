/*
 * Holds the state of one piece of land, not bought, guarded by enemies or free, and keeps its view
 * and its enemies in step with that. `setupState` only works out the state; `show` and `hide` then
 * bring the map into line. Land under full clouds listens for changed locks and newly opened land,
 * and shows itself again once nothing locks it. Taps come back from the view to
 * `performExpansionAction`, which goes to the enemies or opens a window.
 */
#include "characters/land/SingleExpansion.h"

#include <algorithm>

#include "characters/land/ExpansionMarker.h"
#include "characters/land/Expansions.h"
#include "characters/land/ExpansionView.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "economy/locks/UnlockManager.h"
#include "gui/PopupEnum.h"
#include "gui/windows/MobilePopupManager.h"
#include "platform/stage/Stage.h"
#include "quests/requirements/QuestRequirementDispatcher.h"
#include "quests/tutorial/Tutorial.h"
#include "world/camera/ShowArrow.h"
#include "world/GameManager.h"
#include "world/GameState.h"
#include "world/input/UserInputManager.h"
#include "world/map/TransformationUtil.h"

namespace fern {

SingleExpansion::SingleExpansion(const Value& row) : id(row["id"].toText()), data(row), area(row) {
    // Stays registered until `hide` runs at home for land that is free.
    G::questReqDispatcher->registerFunctionOnDispatch(QuestRequirementType::UNLOCK_EXPANSION,
                                                      bind(this, &SingleExpansion::checkUnlockment));
}

SingleExpansion::~SingleExpansion() = default;

// --- State

Value SingleExpansion::getLockObj() const {
    // Locks from the land's own data come before closed neighbours, so a missing level is named
    // first. Nothing as the result means that the land can be bought.
    if (const Value lock = G::unlockMgr->isLocked(data); lock.isObject()) return lock;
    if (area.touchesOpenLand()) return {};
    return {{"lock_type", "full"}, {"type", NEIGHBOURS_LOCKED}};
}

bool SingleExpansion::isOpaque() const {
    return G::stateMgr->isInFriendMode() || !Tutorial::isCompleted() || getLockObj().isObject();
}

bool SingleExpansion::isUnderClouds() const { return state_ == EXPANSION_STATE_NOT_BOUGHT && isOpaque(); }

// A visitor sees guarded land as if it were not bought.
void SingleExpansion::setupState(int hp, int maxHp, std::int64_t refill, bool inTutorVillage) {
    // `std::clamp` needs an upper bound that is not below the lower one, so a negative maximum is
    // raised to 0 first. Health 120 of 100 is kept as 100.
    maxHp = std::max(maxHp, 0);
    expStateData_ = {std::clamp(hp, 0, maxHp), maxHp, refill};
    if (inTutorVillage || hp <= 0)
        state_ = EXPANSION_STATE_UNLOCKED;
    else
        state_ = G::stateMgr->isInFriendMode() ? EXPANSION_STATE_NOT_BOUGHT : EXPANSION_STATE_BOUGHT;
}

void SingleExpansion::onBought(const Value& message) {
    const int health = message["expansion_hp"].toInt();
    // Undoes the block that the buying window put on taps.
    enable();
    setupState(health, health, 0);
    if (!view_) return;
    view_->hideFog();
    view_->hideName();
    // With a friend `setupState` gives "not bought" instead, and then no enemies appear.
    if (isBought()) showEnemies();
}

void SingleExpansion::updateState(const Value& message) {
    // The full health is the one already known; only health and time are read from the message.
    setupState(message["hp"].toInt(), expStateData_.maxHp, message["last_update_timestamp"].toInt64());
    if (enemyFormation) enemyFormation->syncGUI();
}

void SingleExpansion::onUnlocked() {
    setupState(0, 0, 0);
    // Ends only the enemies; the view goes when the quest update calls `checkUnlockment`.
    destroy();
}

void SingleExpansion::checkUnlockment(const std::string& unlockedId) {
    // Called for any piece that is unlocked, so the id has to be compared.
    if (unlockedId == id && isUnlocked()) hide();
}

// --- On the map

void SingleExpansion::show() {
    destroy();
    // A node without a parent is no longer on the map, so its view cannot be used again.
    if (view_ && !view_->node->parent()) removeView();  // of the village before
    if (!view_) view_ = make<ExpansionView>(data, bind(this, &SingleExpansion::performExpansionAction));

    const bool hidesAll = isOpaque();
    // Comes before the return for bought land, so that a listener from an earlier call is dropped
    // there too.
    listenToLocks(hidesAll);
    if (isBought()) return showEnemies();

    view_->showFog(hidesAll);
    view_->showSeaFog();
    view_->showName(getLockObj().isObject());
    // Under full clouds no previews are kept, and `updatePreview` takes their absence as the sign
    // that the land is still closed.
    if (hidesAll)
        view_->removePreviews();
    else
        view_->showPreviews(true);
}

void SingleExpansion::listenToLocks(bool listens) {
    const Callback<> update = bind(this, &SingleExpansion::updatePreview);
    for (Signal<>* signal : {&G::unlockMgr->unlocksChanged, &G::gameMgr->expansionUnfogged})
        listens ? signal->add(update) : signal->remove(update);
}

void SingleExpansion::updatePreview() {
    if (G::stateMgr->isInFriendMode() || !view_ || state_ != EXPANSION_STATE_NOT_BOUGHT) return;
    if (view_->node->parent() && !view_->hasPreviews() && getLockObj().isNothing()) show();
}

void SingleExpansion::showEnemies() {
    // If the land already showed previews before it was bought, they stay and this does nothing.
    view_->showPreviews(false);
    if (enemyFormation) return;
    enemyFormation = make<EnemiesFormation>(*this);
    ExpansionMarker::drawAround(view_->node);
}

void SingleExpansion::hide() {
    listenToLocks(false);
    // Land that is not free yet must still hear of its unlocking, so it stays registered.
    if (G::stateMgr->isInNormalMode() && isUnlocked())
        G::questReqDispatcher->unregisterFunctionOnDispatch(QuestRequirementType::UNLOCK_EXPANSION,
                                                            bind(this, &SingleExpansion::checkUnlockment));
    removeView();
    destroy();
}

void SingleExpansion::removeView() {
    // `view_` is emptied first, so whatever runs during the removal already finds no view.
    if (const Ref<ExpansionView> view = std::exchange(view_, nullptr)) view->remove();
}

void SingleExpansion::destroy() {
    if (const Ref<EnemiesFormation> formation = std::exchange(enemyFormation, nullptr)) formation->destroy();
}

Ref<lumencore::Node> SingleExpansion::getNode() const { return view_ ? view_->node : nullptr; }

Ref<Tile> SingleExpansion::getWalkableEdgeTile() const {
    return area.edgeTileTowards(LandArea(G::cnt->getData(Tables::EXPANSIONS, Expansions::BASE_EXPANSION_NAME)));
}

// --- Taps

void SingleExpansion::performExpansionAction() {
    // Previews pass their taps on here without being children of the node, so switching off the
    // node does not stop them; its flag has to be checked.
    if (!view_ || !view_->node->touchEnabled || G::inputMgr->deleteClick) return;
    if (isBought() && enemyFormation) return enemyFormation->onClick();
    if (state_ == EXPANSION_STATE_NOT_BOUGHT && G::stateMgr->isInNormalMode()) openWindow();
}

void SingleExpansion::openWindow() const {
    G::showArrow->removeFromMap(id);
    // The two windows take different arguments: the locked one a name and the lock, the buying one
    // the id.
    if (const Value lock = getLockObj(); lock.isObject())
        G::popwMgr->addPopup(PopupEnum::EXPANSION_LOCKED_POPUP, {data["name_text_id"], lock});
    else
        G::popwMgr->addPopup(PopupEnum::EXPANSION_BUY_POPUP, {id});
}

bool SingleExpansion::hasBeenPointed() const {
    const double x = G::stage->mouseX(), y = G::stage->mouseY();
    // The drawing is asked first since it can reach beyond the land's own tiles; after that the
    // tile under the pointer decides.
    if (view_ && view_->isHit(x, y)) return true;
    const Ref<Tile> tile = TransformationUtil::stageToTile(x, y);
    return tile && area.holds(*tile);
}

void SingleExpansion::setTouchEnabled(bool enabled) const {
    // The setting lives in the view's node alone: without a view the call does nothing, and a view
    // made later does not know of it.
    if (view_) view_->node->touchEnabled = enabled;
}

}  // namespace fern
