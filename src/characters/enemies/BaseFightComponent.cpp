/*
 * Plays one blow at a time against an opponent and counts it as steps of a multistep action, where
 * a step is a point of health. performCommand checks the cost and starts the fight, onFrame drives
 * the progress, and completeStep settles the damage and then reports it. The cloud and the sound
 * exist only during a blow, and endFighting clears them whether it was completed, cancelled or
 * destroyed.
 */
#include "characters/enemies/BaseFightComponent.h"

#include <algorithm>

#include "characters/enemies/Opponent.h"
#include "characters/heroes/HeroState.h"
#include "core/events/EventBus.h"
#include "core/events/IngameEvents.h"
#include "core/G.h"
#include "media/Layers.h"
#include "media/SoundEffectManager.h"
#include "quests/requirements/QuestRequirementDispatcher.h"
#include "world/effects/AnimatedResource.h"
#include "world/tasks/QueueableComponentBoostBehaviour.h"

namespace fern {

namespace {

constexpr int fightingText = 211;
constexpr int swings = 3;

// The steps done are the health already lost: an opponent with 7 of 10 left starts at 3 of 10.
Ref<ActionDataObject> fightOf(int health, int maxHealth) {
    return make<ActionDataObject>(HeroState::FIGHT, swings, "cut", fightingText, maxHealth - health, maxHealth);
}

}  // namespace

BaseFightComponent::BaseFightComponent(Opponent& target, int health, int maxHealth, const Reports& reports)
    : QueueableComponent(target, fightOf(health, maxHealth)), reports_(reports) {}

BaseFightComponent::~BaseFightComponent() = default;

// The cast holds because the constructor accepts nothing but an Opponent as owner.
Ref<Opponent> BaseFightComponent::opponent() const { return static_cast<Opponent*>(owner.peek()); }

// --- Cost and request

Value BaseFightComponent::getBaseCost() const {
    Value cost{{"energy", 1}};
    for (const Value& pair : opponent()->fightCost.items()) cost.set(pair[0].text(), pair[1]);
    return cost;
}

Value BaseFightComponent::getBaseCommandData() const { return opponent()->getExtraCommandParameters(); }

// A boost names its energy first and its weapon second.
std::string BaseFightComponent::getFightResource() const {
    const auto boost = refCast<QueueableComponentBoostBehaviour>(currentBehaviour_);
    const Value cost = boost ? boost->getBoostData()["resource_cost"] : opponent()->fightCost;
    // A boost that costs energy and a sword gives the second name, the sword; one with a single
    // cost gives the first. Without a boost it is the first entry of the fight cost, and energy if
    // there is none.
    const Value weapon = cost[boost && cost.size() > 1 ? 1 : 0][0];
    return weapon.isText() ? weapon.toText() : "energy";
}

// --- A step

int BaseFightComponent::damage() const { return currentBehaviour_->getAmountOfQueuedSteps(healthLeft()); }

void BaseFightComponent::performCommand(const Ref<IQueueableComponentBehaviour>& behaviour) {
    QueueableComponent::performCommand(behaviour);
    if (!validateResourceAvailability()) return;
    AnimatedResource::fly(getFightResource(), AnimatedResource::STASH_BTN, getWeaponTarget());
    startFighting();
}

void BaseFightComponent::startFighting() {
    setProgress(0);
    animateHero();
    cloud_ = makeCloud();
    cloud_->touchEnabled = false;
    G::layers->object->addChild(cloud_);
    setFightersVisible(false);
    setupProgressBar();
    updateProgressTextField();
    G::enterFrame.add(bind(this, &BaseFightComponent::onFrame));
    stepStarted.dispatch();
    sound_ = G::sndEffectMgr->playEffect("attack_opponent", true);
}

void BaseFightComponent::onFrame() {
    // Tested before the progress is raised, so the full bar stands for one frame before the blow
    // lands.
    if (progress_ >= maximumProgress_) return completeStep();
    setProgress(progress_ + 1);
}

void BaseFightComponent::completeStep() {
    if (!validateResourceAvailability()) return;
    // A strong reference, because the opponent is still needed for the reports after the step has
    // been counted.
    const Ref<Opponent> target = opponent();

    // Two workers may land their blows in another order than they were queued in, and the health may have shrunk since.
    // What waits behind the last blow is dropped.
    if (std::deque<int>& queue = multistepComponent->stepQueue; !queue.empty()) {
        queue.front() = damage();
        // With 3 health left a blow of 5 becomes a queue of just 3, so the health ends at 0. A
        // blow of 2 keeps the rest of the queue.
        if (queue.front() >= healthLeft()) queue = {healthLeft()};
    }
    multistepComponent->handleStepCompleted();
    // Follows the counting, since it hides the progress only if no steps are left in the queue.
    endFighting();
    onStepCounted();

    sendCommandInfo(target->getActionName());
    if (healthLeft() == 0) G::questReqDispatcher->update(reports_.defeat, target->getId());
    G::eventBus->dispatchEvent(make<InteractableActionEvent>(*target, std::string(reports_.hit)));
    commandCompleted.dispatch();
}

void BaseFightComponent::endFighting() {
    // The cloud marks a blow under way, so a second call does not touch the fighters again.
    if (cloud_) {
        std::exchange(cloud_, nullptr)->detachFromParent();
        if (owner.alive()) setFightersVisible(true);
    }
    if (sound_) G::sndEffectMgr->stopSfx(std::exchange(sound_, nullptr));
    stopRepeatingSound();
    G::enterFrame.remove(bind(this, &BaseFightComponent::onFrame));
    setProgress(0);
    if (multistepComponent->stepQueue.empty()) hideProgress();
}

void BaseFightComponent::cancelCommand() {
    // Comes before endFighting, which reads the queue to decide whether the progress stays in
    // view.
    multistepComponent->resetQueueCounter();
    endFighting();
    currentBehaviour_ = nullptr;
    stepCancelled.dispatch();
}

void BaseFightComponent::destroy() {
    // The listeners go first, so nothing dispatched later in the teardown reaches them.
    stepStarted.removeAll();
    stepCancelled.removeAll();
    endFighting();
    QueueableComponent::destroy();
}

}  // namespace fern
