/*
 * Adds to the basic fight what a single enemy needs: the stun after a blow, and the effect that
 * makes one blow take all the health. The effect works by rewriting the first queued step, whose
 * former value waits in unstretched_ until the step is counted or cancelled, or the effect ends.
 * The stun is counted in frames and stops as soon as the next step starts.
 */
#include "characters/enemies/FightComponent.h"

#include "characters/enemies/Enemy.h"
#include "characters/heroes/Hero.h"
#include "characters/heroes/HeroState.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/GameEnum.h"
#include "media/Clips.h"
#include "publisher/OrboIntegration.h"
#include "quests/requirements/QuestRequirementType.h"

namespace fern {

using lumencore::Node;

namespace {
constexpr int CHARACTER_STUN_DURATION = 36;  // frames
}  // namespace

// The enemy's character must exist already, because the component keeps its own reference to it.
FightComponent::FightComponent(Enemy& enemy, int health, int maxHealth)
    : BaseFightComponent(enemy, health, maxHealth, {QuestRequirementType::DEFEAT_ENEMY, GameEnum::ENEMY_HIT}),
      character_(enemy.character) {
    G::newEffect.add(bind(this, &FightComponent::stretchNextStep));
    G::effectEnded.add(bind(this, &FightComponent::onEffectEnded));
    stepStarted.add(bind(this, &FightComponent::stopStun));
    stepCancelled.add(bind(this, &FightComponent::onCancelled));
}

FightComponent::~FightComponent() = default;

void FightComponent::destroy() {
    // These listeners sit on global signals, which outlast the fight, so they have to be removed
    // by hand.
    stopStun();
    G::newEffect.remove(bind(this, &FightComponent::stretchNextStep));
    G::effectEnded.remove(bind(this, &FightComponent::onEffectEnded));
    BaseFightComponent::destroy();
}

// --- The one-shot kill: while it lasts, the next blow takes all the health

void FightComponent::queueStep(int queuedSteps) {
    BaseFightComponent::queueStep(queuedSteps);
    stretchNextStep();
}

// Also one that was queued before the effect began: the server sees only when a blow lands.
void FightComponent::stretchNextStep() {
    if (!G::isEffectActive(GlobalEffects::ONE_SHOT_KILL) || multistepComponent->stepQueue.empty()) return;
    const int before = std::exchange(multistepComponent->stepQueue.front(), healthLeft());
    // Only the first value is kept. With 5 health left, a step of 1 becomes 5 and 1 is remembered;
    // a repeated call reads 5 and must not overwrite the 1.
    if (!unstretched_) unstretched_ = before;
    updateProgressTextField();
}

void FightComponent::onEffectEnded(const std::string& effect) {
    if (effect != GlobalEffects::ONE_SHOT_KILL || !unstretched_) return;
    // A remembered value means that the front step is still the stretched one, so it can be put
    // back there.
    multistepComponent->stepQueue.front() = *std::exchange(unstretched_, std::nullopt);
    updateProgressTextField();
}

// --- A step

int FightComponent::getDefaultMaxProgress() const { return G::cnt->getParameter("fight_length").toInt(); }

Point FightComponent::getWeaponTarget() const { return {double(character_->getGuiX()), double(character_->getGuiY())}; }

Ref<Node> FightComponent::makeCloud() const {
    const Ref<Node> cloud = make<Node>();
    cloud->addRenderable(Clips::loopingEffect("fx_cloud_fight"));
    cloud->setPosition(character_->node->x(), character_->node->y());
    return cloud;
}

void FightComponent::setFightersVisible(bool visible) { character_->setHidden(!visible); }

int FightComponent::damage() const { return unstretched_ ? healthLeft() : BaseFightComponent::damage(); }

void FightComponent::onStepCounted() {
    const std::string weapon = getFightResource();
    G::orboIntegration->report("ce_roman_hit", {weapon == GameEnum::SWORD ? "celtic_sword" : weapon});
    unstretched_.reset();
    // A beaten enemy is not stunned, as the stun would get in the way of his escape.
    if (healthLeft() == 0) return;
    character_->setAnimation(HeroState::STUN);
    stunCounter_ = 0;
    G::enterFrame.add(bind(this, &FightComponent::countStun));
}

// Work that was still queued on a beaten enemy ends here too, and must not stop its escape.
void FightComponent::onCancelled() {
    unstretched_.reset();
    if (healthLeft() > 0) character_->setAnimation(HeroState::ENEMY_STAND);
}

void FightComponent::countStun() {
    // The first 72 frames only count, and the next one ends the stun.
    if (stunCounter_++ < 2 * CHARACTER_STUN_DURATION) return;
    stopStun();
    character_->setAnimation(HeroState::ENEMY_STAND);
}

// Stops the counting only; the animation is left to the caller.
void FightComponent::stopStun() { G::enterFrame.remove(bind(this, &FightComponent::countStun)); }

}  // namespace fern
