/*
 * Joins an enemy on the map to a fight component that lives only while he is shown. Taps become
 * queued steps, and each completed command brings the health back here, where zero lets him die
 * and escape. The health is kept in the enemy, so a new component after a visit goes on from it.
 */
#include "characters/enemies/DefaultEnemy.h"

#include <algorithm>

#include "core/G.h"
#include "economy/magic/BoostManager.h"
#include "hud/ribbons/HudRibbon.h"

namespace fern {

// With no health at all he could never be beaten.
DefaultEnemy::DefaultEnemy(const Value& state)
    : Enemy(state), maxHealth_(std::max(state["max_health"].toInt(), 1)),
      health_(std::clamp(state["current_health"].toInt(maxHealth_), 1, maxHealth_)) {}

void DefaultEnemy::init() {
    Enemy::init();
    // Enemy::init has to come first, because the component takes over the character made there.
    fightComponent = make<FightComponent>(*this, health_, maxHealth_);
    fightComponent->commandCompleted.add(bind(this, &DefaultEnemy::checkHealth));
}

void DefaultEnemy::resetOnVillageDestroy() {
    Enemy::resetOnVillageDestroy();
    endFight();
}

void DefaultEnemy::destroy() {
    endFight();
    Enemy::destroy();
}

void DefaultEnemy::endFight() {
    // The member is emptied before destroy(), so a second call finds nothing to end.
    if (const Ref<FightComponent> fight = std::exchange(fightComponent, nullptr)) fight->destroy();
}

void DefaultEnemy::animateCharacter() {
    if (fightComponent && !fightComponent->stepInProgress()) Enemy::animateCharacter();
}

// The first tap offers the boosts, if there are any.
void DefaultEnemy::onClicked() {
    const Value boosts = G::boostMgr->getAvailableBoosts({this}, getActionName(), health_);
    // A second tap finds the ribbon already at him and goes on to the attack.
    if (boosts.size() > 0 && !HudRibbon::isAtObject(this)) return HudRibbon::createBoostRibbon(this, boosts);
    HudRibbon::destroyIfNotAtObject(this);
    performAction();
}

void DefaultEnemy::performAction(const Value& boostData) {
    if (fightComponent) fightComponent->queueAction(boostData);
}

void DefaultEnemy::checkHealth() {
    health_ = fightComponent->healthLeft();
    if (health_ > 0) return;
    die();
    removeFromMap();
}

}  // namespace fern
