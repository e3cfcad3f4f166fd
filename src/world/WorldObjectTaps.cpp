// What a finger on an object means in each game mode.

#include "core/content/Content.h"
#include "core/G.h"
#include "core/GameEnum.h"
#include "economy/magic/BoostManager.h"
#include "economy/magic/StateChangeManager.h"
#include "economy/Player.h"
#include "hud/indicators/WorldHudIndicator3d.h"
#include "hud/ribbons/HudRibbon.h"
#include "world/GameState.h"
#include "world/input/UserInputManager.h"
#include "world/tasks/WorldObjectActionComponent.h"
#include "world/WorldObject.h"

namespace fern {

namespace {
constexpr int noEnergyToHelpText = 3652;
}

// --- Listening

void WorldObject::addListeners() {
    if (isDestroyed_) return;
    // Clearing first lets this be called again without a tap being handled twice.
    removeTouchListeners();
    node->addListener("touchTap", bind(this, &WorldObject::onClick));
    // Without an edit mode the object listens to taps alone, and no wait is ever started by a
    // touch.
    if (!canActivateEditMode()) return;
    node->addListener("touchBegin", bind(this, &WorldObject::onTouchBegin));
    node->addListener("touchEnd", bind(editModeSwitcher, &EditModeTimeSwitcher::stopWait));
}

void WorldObject::removeTouchListeners() {
    // This drops every listener of these types on the node, including those that others have
    // added.
    for (const char* type : {"touchTap", "touchBegin", "touchEnd"}) node->removeAllListeners(type);
}

void WorldObject::setClickability(bool on) {
    node->touchEnabled = on;
    // The indicator has a node of its own, so it must be switched along with the object.
    // hasBeenPointed() likewise tests both.
    if (hudIndicator) hudIndicator->node->touchEnabled = on;
}

bool WorldObject::hasBeenPointed() const {
    const int x = int(G::stage->mouseX()), y = int(G::stage->mouseY());
    return node->getHitNode(x, y) || (hudIndicator && hudIndicator->node->getHitNode(x, y));
}

void WorldObject::onTouchBegin() {
    const GameState& mode = *G::stateMgr;
    // The wait for edit mode starts with a single finger only, and not in the modes where a touch
    // has another meaning. Lifting the finger stops it through the touchEnd listener.
    if (G::inputMgr->getTouchPointsNum() == 1 && !mode.isInFriendMode() && !mode.isInWandMode() &&
        !mode.isInPlantMode())
        editModeSwitcher->startWait(this);
}

// --- Taps

void WorldObject::onClick() {
    const GameState& mode = *G::stateMgr;
    if (!node->touchEnabled) return;
    if (mode.isInWandMode()) {
        const std::string change = G::scMgr->getDefaultStateChange(*this);
        if (!change.empty()) G::scMgr->changeTargetsState({this}, change);
        // In wand mode the tap ends here even if the object has no state change to offer, so it
        // never falls through to the plain action.
        return;
    }
    if (mode.isInFriendMode()) return friendAction();
    // While the player builds or places from the stash, taps on objects already placed do nothing.
    // One that isn't placed yet goes on.
    if (isPlaced && (mode.isInBuildMode() || mode.isInPlaceFromStashMode())) return;
    if (mode.isInNormalMode() && offerBoosts()) return;
    HudRibbon::destroyIfNotAtObject(this);
    performAction();
}

// Only at the first tap: the second does the plain work.
bool WorldObject::offerBoosts() {
    if (!isPlaced || getActionName().empty() || HudRibbon::isAtObject(this)) return false;
    // Boosts are asked for by the work that remains: with 3 steps in all and 1 done, that is 2.
    const int stepsLeft = actionComponent->getMaxStep() - actionComponent->getCurrentStep();
    const Value boosts = G::boostMgr->getAvailableBoosts({this}, getActionName(), stepsLeft);
    if (boosts.size() == 0) return false;
    HudRibbon::createBoostRibbon(this, boosts);
    return true;
}

bool WorldObject::attemptShowingStateChangeDialog() {
    // Not every object has a dfa, so the null test must stand before awaitsTimeout(). False means
    // that no ribbon was opened.
    if (G::stateMgr->isInFriendMode() || !dfa || !dfa->awaitsTimeout()) return false;
    const Value changes = G::scMgr->getAvailableStateChanges({this});
    if (changes.size() == 0) return false;
    HudRibbon::createStateChangeRibbon(this, changes);
    return true;
}

void WorldObject::friendAction() {
    // With no energy left the help is refused with a text, except at a squirrel box, which stays
    // silent.
    if (G::player->getCharacteristic("energy") != 0)
        onFriendAction();
    else if (getClassName() != ObjectType::SQUIRREL_BOX)
        showFloatingText(G::cnt->getLockit(noEnergyToHelpText));
}

// --- Modes

void WorldObject::stateChanged() {
    const GameState& mode = *G::stateMgr;
    if (isDestroyed_) return;
    // This may run repeatedly in the same mode: addGlow() and addMagicDust() do nothing when their
    // effect is already there, and removeGlow() nothing when it isn't.
    if (mode.isInWandMode() && !G::scMgr->getDefaultStateChange(*this).empty()) {
        addGlow(GlowEnum::MAGIC_GLOW);
        addMagicDust();
    } else {
        removeGlow();
        removeMagicDust();
    }
    // The tutorial decides for itself what can be touched.
    if (!mode.isInTutorial()) node->touchEnabled = !mode.isInPlantMode() || getClassName() == ObjectType::CROP;
}

// --- Tutorial

void WorldObject::advanceTime() { dfa->advance(DFA::COMPLETE); }

void WorldObject::infiniteWait() {
    // The state is set first, so that FREEZE is handled from the waiting state and not from
    // whichever one the object was in.
    dfa->changeState(tutorialInfiniteWaitState);
    dfa->advance(DFA::FREEZE);
}

}  // namespace fern
