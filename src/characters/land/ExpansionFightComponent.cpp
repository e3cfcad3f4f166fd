#include "characters/land/ExpansionFightComponent.h"

#include <algorithm>

#include "characters/heroes/Hero.h"
#include "characters/land/SingleExpansion.h"
#include "core/Config.h"
#include "core/G.h"
#include "core/GameEnum.h"
#include "core/time/TimeManager.h"
#include "gui/Options.h"
#include "link/ClientToServer.h"
#include "media/Clips.h"
#include "quests/requirements/QuestRequirementType.h"
#include "quests/tutorial/Tutorial.h"

namespace fern {

using lumencore::Node;

namespace {

constexpr int REFILL_ID = 0;

const SingleExpansion::StateData& stateOf(const EnemiesFormation& formation) {
    return formation.expansion.lock()->expStateData();
}

}  // namespace

ExpansionFightComponent::ExpansionFightComponent(EnemiesFormation& guards, int refillTime)
    : BaseFightComponent(guards, stateOf(guards).hp, stateOf(guards).maxHp,
                         {QuestRequirementType::DEFEAT_FORMATION, GameEnum::ENEMY_FORMATION_HIT}),
      refillTime_(refillTime) {
    startRefillTimerIfNecessary(double(getTimeToRefill()));
}

Ref<EnemiesFormation> ExpansionFightComponent::formation() const {
    return static_cast<EnemiesFormation*>(owner.peek());
}

void ExpansionFightComponent::destroy() {
    G::timerMgr->removeObject(this, REFILL_ID);
    BaseFightComponent::destroy();
    healthRefilled.removeAll();
    timeUpdateSignal.removeAll();
    fightUpdateSignal.removeAll();
}

// --- Health that comes back

// Below 0 when it is overdue.
std::int64_t ExpansionFightComponent::getTimeToRefill() const {
    const std::int64_t since = stateOf(*formation()).refill, now = G::timeMgr->getCurrentTime();
    return since <= 0 || since > now ? refillTime_ : refillTime_ - (now - since);
}

// A point that is due this very second comes with the next frame.
void ExpansionFightComponent::startRefillTimerIfNecessary(double delay) {
    if (refillTime_ <= 0 || multistepComponent->currentStep == 0) return timeUpdateSignal.dispatch(0);
    timeUpdateSignal.dispatch(delay);
    if (G::timerMgr->hasObject(this, REFILL_ID))
        G::timerMgr->reAddObject(this, delay, REFILL_ID);
    else
        G::timerMgr->addObject(this, delay, REFILL_ID);
}

void ExpansionFightComponent::onTimerUpdate(double actual, double total, int, const Value&) {
    timeUpdateSignal.dispatch(total - actual);
}

void ExpansionFightComponent::onTimerFinish(int, const Value&) {
    if (const int damage = multistepComponent->currentStep; damage > 0) {
        multistepComponent->setCurrentStep(damage - 1, false);
        healthRefilled.dispatch();
    }
    startRefillTimerIfNecessary(refillTime_);
}

// The server has not heard yet of blows that wait to be sent. They are no health that came back.
void ExpansionFightComponent::syncData() {
    const SingleExpansion::StateData& state = stateOf(*formation());
    const int leastDamage = G::c2s->isIdle() ? 0 : multistepComponent->currentStep;
    multistepComponent->setCurrentStep(std::max(state.maxHp - state.hp, leastDamage), false);
    G::timerMgr->reAddObject(this, double(getTimeToRefill()), REFILL_ID);
}

// --- A step

// The tutorial's fight costs only energy.
Value ExpansionFightComponent::getBaseCost() const {
    return Tutorial::isCompleted() ? BaseFightComponent::getBaseCost() : Value{{"energy", 1}};
}

// The middle of the cloud, below the ribbon.
Point ExpansionFightComponent::getWeaponTarget() const {
    return {double(formation()->getGuiX()), formation()->getGuiY() - 60.0};
}

// Its node stands further to the front than its picture, to cover what grows in the middle of the land.
Ref<Node> ExpansionFightComponent::makeCloud() const {
    constexpr double ahead = 1.25 * Config::TRANSFORMED_TILE_HEIGHT;
    const Ref<Node> cloud = make<Node>(), picture = make<Node>();
    picture->addRenderable(Clips::loopingEffect("fx_cloud_fight2"));
    picture->setY(-ahead);
    cloud->addChild(picture);
    cloud->setPosition(formation()->getGuiX(), formation()->getGuiY() + ahead);
    return cloud;
}

void ExpansionFightComponent::setFightersVisible(bool visible) {
    if (assignedHero) assignedHero->setHidden(!visible);
    formation()->setEnemiesVisibility(visible);
}

void ExpansionFightComponent::onStepCounted() {
    G::options->updateExpansionSwords(formation()->getId());
    const TimerManagerObject* running = G::timerMgr->getTimeData(this, REFILL_ID);
    startRefillTimerIfNecessary(running ? running->time - running->actual : refillTime_);
}

void ExpansionFightComponent::setProgress(int value) {
    progress_ = value;
    fightUpdateSignal.dispatch(value, value == 0 ? -1 : maximumProgress_);
}

}  // namespace fern
