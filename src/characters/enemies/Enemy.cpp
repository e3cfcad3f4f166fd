/*
 * Shows an enemy on the map, lets him idle and take taps, and finally lets him escape. The state
 * from the server outlives the character, which recreate builds and releaseCharacter drops, so he
 * can leave the screen for a visit and return. Defeat takes two steps: die hands him to the
 * manager's escaping list, and removeFromMap plays the escape that ends in destroy. Methods that
 * may run without a character check for it or fall back to the state.
 */
#include "characters/enemies/Enemy.h"

#include "characters/enemies/EnemiesManager.h"
#include "characters/heroes/Hero.h"
#include "characters/heroes/HeroState.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/time/TimeManager.h"
#include "economy/RandomUtil.h"
#include "hud/indicators/WorldHudIndicator3d.h"
#include "hud/ribbons/HudRibbon.h"
#include "media/SoundEffectManager.h"
#include "quests/tutorial/TutorialReach.h"
#include "world/effects/AnimationFx.h"
#include "world/GameManager.h"
#include "world/GameState.h"
#include "world/map/TransformationUtil.h"

namespace fern {

using lumencore::Clip;

Enemy::Enemy(const Value& state) : enemyState(state) {}
Enemy::~Enemy() = default;

void Enemy::created() {
    G::stateMgr->changed.add(bind(this, &Enemy::onModeChanged));
    recreate();
}

// --- Coming and going

void Enemy::recreate() {
    // Under fog he tries again at each unfogging until his tile can show him.
    if (!getTile()->canShowEnemy()) return G::gameMgr->expansionUnfogged.addOnce(bind(this, &Enemy::recreate));
    if (!character) init();
}

void Enemy::init() {
    const Value row = G::cnt->getData(Tables::ENEMY, enemyState["type"]);
    fightCost = row["cost_per_hit"];

    character = make<Hero>(row["symbol_id"].toText(), Hero::ENEMY, row["id"].toText());
    // A negative orientation mirrors the figure, except for the tower.
    character->node->setScaleX(enemyState["orientation"].toInt() < 0 && row["id"] != "tower" ? -1 : 1);
    character->node->setPosition(enemyState["x"].toReal(), enemyState["y"].toReal());
    character->node->addListener("touchTap", bind(this, &Enemy::onTap));

    character->setupIndicator();
    // The indicator belongs to the character, so it can be reached only after setupIndicator has
    // run.
    getIndicator()->show("tooltip_" + getId());
    getIndicator()->setVisible(G::stateMgr->isInNormalMode());

    character->setIdleAnimationsList(row["boredom_animations"]);
    G::timeMgr->registerAnimatedCharacter(this);
    canBeTappable(TutorialReach::areEnemiesOpen());
}

void Enemy::resetOnVillageDestroy() {
    HudRibbon::destroyIfAtObject(this);
    releaseCharacter();
}

void Enemy::releaseCharacter() {
    // Comes before the check, because an enemy waiting under fog has no character but is still
    // listening.
    G::gameMgr->expansionUnfogged.remove(bind(this, &Enemy::recreate));
    if (!character) return;
    stopIdling();
    std::exchange(character, nullptr)->destroy();
}

void Enemy::die() {
    isDead_ = true;
    G::enemiesMgr->removeEnemy(this);
}

void Enemy::removeFromMap() {
    if (!character) return;
    getIndicator()->hide();
    // Otherwise an idle animation or the return to standing could replace the escape.
    stopIdling();
    escapeFx_ = make<AnimationFx>();
    escapeFx_->setParent(character->node, character->clip);
    escapeFx_->enable();
    character->setAnimation(HeroState::ESCAPE, 1);
    character->clip->addSingleTimeListener(Clip::ANIMATION_FINISHED, bind(this, &Enemy::destroy));
    G::sndEffectMgr->playEffect("escape_from_map");
}

void Enemy::destroy() {
    if (std::exchange(isDestroyed_, true)) return;
    // Announcing the destruction makes the manager drop its reference, which may be the last one,
    // while this method still needs the object.
    const Ref<Enemy> self = this;
    if (escapeFx_) std::exchange(escapeFx_, nullptr)->disable();
    releaseCharacter();
    announceDestruction();
    G::stateMgr->changed.remove(bind(this, &Enemy::onModeChanged));
}

// --- Passing the time

void Enemy::animateCharacter() {
    // Nothing starts unless the list has entries and the character can play its idle state now.
    if (!character || character->idleAnimationIds.size() == 0 || !character->canPlay(HeroState::IDLE)) return;
    const Value entry = G::rndUtil->getRandomElement(character->idleAnimationIds);
    character->setAnimation(entry[0].toText(), entry[2].toInt());
    character->clip->addListener(Clip::ANIMATION_FINISHED, bind(this, &Enemy::stand));
}

void Enemy::stand() { character->setAnimation(HeroState::ENEMY_STAND, 0); }

void Enemy::stopIdling() {
    // Needs a character, and both callers make sure of it before they call.
    character->clip->removeListener(Clip::ANIMATION_FINISHED, bind(this, &Enemy::stand));
    G::timeMgr->unregisterAnimatedCharacter(this);
}

// --- Modes and taps

void Enemy::onModeChanged() {
    // In friend and wand mode the indicator stays as it was; otherwise it shows in normal mode
    // only.
    if (character && !G::stateMgr->isInFriendMode() && !G::stateMgr->isInWandMode())
        getIndicator()->setVisible(G::stateMgr->isInNormalMode());
}

void Enemy::onTap() {
    if (character && !isDead_ && takesTapsNow()) onClicked();
}

void Enemy::canBeTappable(bool tappable) const {
    // Without a character the setting is lost, and init asks the tutorial anew.
    if (character) character->node->touchEnabled = getIndicator()->node->touchEnabled = tappable;
}

bool Enemy::hasBeenPointed() const {
    return character && (isUnderPointer(character->node) || isUnderPointer(getIndicator()->node));
}

// --- Where he is

Point Enemy::getPosition() const {
    // The fallback lets getTile work before the character exists, which recreate relies on.
    return character ? character->getPosition() : Point{enemyState["x"].toReal(), enemyState["y"].toReal()};
}

Ref<Tile> Enemy::getTile() const { return TransformationUtil::getTileUnderPoint(getPosition()); }
// This and getGuiY need a character, as the state holds no such coordinates.
int Enemy::getGuiX() const { return character->getGuiX(); }
int Enemy::getGuiY() const { return character->getGuiY(); }

const Ref<lumencore::Node>& Enemy::getNode() const {
    // A reference is returned, so the empty value has to outlive the call.
    static const Ref<lumencore::Node> none;
    return character ? character->node : none;
}

const Ref<WorldHudIndicator3d>& Enemy::getIndicator() const {
    return character ? character->getHudIndicator() : Opponent::getIndicator();
}

std::string Enemy::toString() const {
    // Gives, for instance, [tower,120,80,1].
    std::string text = "[" + getId();
    for (const char* member : {"x", "y", "orientation"}) text += "," + enemyState[member].toText();
    return text + "]";
}

}  // namespace fern
