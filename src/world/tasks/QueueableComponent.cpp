/*
 * Carries a step of work on one target from the tap to the charge and the request. `queueAction`
 * checks the target and the way, counts the step and hands a walk and an action to the
 * `QueueManager`. While a step runs, `currentBehaviour_` holds what differs between plain and
 * boosted work, and its being set is the mark of a running step. Cancelling, reporting and
 * destroying each empty it before they call out, so that code called back from there does not end
 * the same step twice.
 */
#include "world/tasks/QueueableComponent.h"

#include "characters/heroes/Hero.h"
#include "characters/heroes/HeroState.h"
#include "core/G.h"
#include "core/GameEnum.h"
#include "economy/Player.h"
#include "link/ClientToServer.h"
#include "media/SoundEffectManager.h"
#include "publisher/OrboStatisticsResourceSource.h"
#include "social/VisitManager.h"
#include "world/GameState.h"
#include "world/IActionObject.h"
#include "world/path/PathFinder.h"
#include "world/tasks/ActionCommand.h"
#include "world/tasks/QueueableComponentBoostBehaviour.h"
#include "world/tasks/QueueableComponentNormalBehaviour.h"
#include "world/tasks/QueueManager.h"
#include "world/tasks/WalkToTileCommand.h"
#include "world/tasks/WorkBar.h"

namespace fern {

using lumencore::Clip;

namespace {

Ref<IQueueableComponentBehaviour> behaviourOf(const Value& boostData, const Value& extraCost) {
    // Boost data that is no object, such as the default argument, means a plain step.
    if (boostData.isObject()) return make<QueueableComponentBoostBehaviour>(boostData);
    return make<QueueableComponentNormalBehaviour>(extraCost);
}

}  // namespace

QueueableComponent::QueueableComponent(IActionObject& target, const Ref<ActionDataObject>& data) : owner(&target) {
    setActionData(data);
}

QueueableComponent::~QueueableComponent() = default;

void QueueableComponent::setActionData(const Ref<ActionDataObject>& data) {
    actionData = data;
    multistepComponent->currentStep = data->currentStep;
    multistepComponent->maxSteps = data->maximumSteps;
}

// --- Queueing

bool QueueableComponent::canQueueAction() const {
    return multistepComponent->currentQueuedSteps() < multistepComponent->maxSteps;
}

bool QueueableComponent::queueAction(const Value& boostData, const Value& extraCost) {
    const Ref<IActionObject> target = owner.lock();
    if (!target || !G::player->hero || !canQueueAction()) return false;
    const Ref<Tile> tile = target->getTile();
    if (!tile) return false;
    // This only tests whether the hero could get there. The path is not kept, and a villager may
    // take the work in the end.
    if (!PathFinder::findPath(*G::player->hero->getTile(), *tile)) {
        Hero::showUnreachable(target->getPosition());
        return false;
    }

    const Ref<IQueueableComponentBehaviour> behaviour = behaviourOf(boostData, extraCost);
    // The step has to be counted before the pair is handed over, because the command may start or
    // be refused within `queue`. With 5 steps at most and 2 done, 3 are left: a plain step counts
    // 1, and a boost with an `action_count` of 1 counts 2.
    queueStep(behaviour->getAmountOfQueuedSteps(stepsLeft()));
    G::queueMgr->queue({make<WalkToTileCommand>(tile), make<ActionCommand>(this, behaviour)});
    return !multistepComponent->stepQueue.empty();  // it may have been refused at once
}

void QueueableComponent::queueStep(int queuedSteps) {
    // This comes first because it makes `bar_`, which `updateProgressTextField` uses without a
    // check.
    setupProgressBar();
    multistepComponent->queueStep(queuedSteps);
    updateProgressTextField();
}

// --- A step

void QueueableComponent::assignHero(const Ref<Hero>& hero) { assignedHero = hero; }

void QueueableComponent::dismissHero() {
    // Without an assigned worker, the next step on this target may go to anybody.
    assignedHero = nullptr;
    if (bar_) bar_->dismissWorker();
}

// The counter may have forgotten a step whose command was still on its way. The server would count it all the same.
bool QueueableComponent::ensureQueuedStep(const IQueueableComponentBehaviour& behaviour) {
    if (!owner.alive() || !owner.peek()->isPlayersActionAvailable()) return false;
    if (!multistepComponent->stepQueue.empty()) return true;
    if (!canQueueAction()) return false;
    queueStep(behaviour.getAmountOfQueuedSteps(stepsLeft()));
    return true;
}

void QueueableComponent::performCommand(const Ref<IQueueableComponentBehaviour>& behaviour) {
    currentBehaviour_ = behaviour;
}

void QueueableComponent::cancelCommand() {
    currentBehaviour_ = nullptr;
    commandCanceled.dispatch();
    // Listeners hear of one cancel only, and have to be added again for the next step.
    commandCanceled.removeAll();
}

// The listeners of `commandCompleted` stay: one of them may be destroying the target, and the worker has yet to hear.
void QueueableComponent::destroy() {
    // Keeps the component alive to the end, even if a call below drops the last other reference.
    const Ref<QueueableComponent> self = this;
    // Needs `assignedHero` to reach the clip, so it must run before that is emptied below.
    stopRepeatingSound();
    hideProgress();
    multistepComponent->resetQueueCounter();
    commandCanceled.removeAll();
    owner = nullptr;
    const Ref<Hero> worker = std::exchange(assignedHero, nullptr);
    // The worker is sent on only if a step was running; otherwise he may be busy elsewhere, and
    // skipping would drop that work.
    if (std::exchange(currentBehaviour_, nullptr) && worker) G::queueMgr->executeNextCommand(*worker);
}

// --- The worker

void QueueableComponent::animateHero() {
    // Needs an assigned worker, a living owner and a current behaviour, none of which is checked
    // here.
    Hero& hero = *assignedHero;
    hero.node->setScaleX(hero.node->x() > owner.lock()->getPosition().x ? 1 : -1);
    if (!HeroState::hasAnimation(actionData->animation)) {
        hero.setAnimation(HeroState::STAND);
        maximumProgress_ = getDefaultMaxProgress();
        // Leaves before the listener is added, so a step without an animation repeats no sound.
        return;
    }
    currentBehaviour_->playHeroAnimation(hero, *actionData);
    // The clip is read after the animation has been started on it. A duration of 30 with 4 repeats
    // gives 120.
    maximumProgress_ = hero.clip->duration() * currentBehaviour_->getAnimationRepeats(*actionData);
    hero.clip->addListener(Clip::LOOP_FINISHED, bind(this, &QueueableComponent::playSound));
}

void QueueableComponent::playSound() {
    std::string_view sound = SoundEffectManager::getPlayerSound(actionData->worldObjectCommandType);
    // Clearing land overrides the sound looked up above and picks one by the animation.
    if (actionData->worldObjectCommandType == WorldObjectCommandEnum::CLEAN_TERRITORY)
        sound = actionData->animation == HeroState::CHOP ? "fell_tree" : "dig_tree_root_or_stone";
    if (!sound.empty()) G::sndEffectMgr->playEffect(sound);
}

void QueueableComponent::stopRepeatingSound() {
    if (assignedHero)
        assignedHero->clip->removeListener(Clip::LOOP_FINISHED, bind(this, &QueueableComponent::playSound));
}

// --- Cost and request

bool QueueableComponent::validateResourceAvailability() {
    const Value cost = currentBehaviour_->getCost(getBaseCost());
    // Stops at the first shortage, as its handler cancels all work. Having exactly the amount
    // needed is enough, and nothing is charged yet.
    for (const auto [resource, amount] : cost.members())
        if (G::player->getCharacteristic(resource) < amount.toInt()) {
            G::queueMgr->notEnoughResourceHandler(resource);
            return false;
        }
    return true;
}

void QueueableComponent::sendCommandInfo(std::string_view commandType) {
    // Whoever hears of the charge may end the work, which is done and has to be reported.
    const Ref<IQueueableComponentBehaviour> behaviour = std::exchange(currentBehaviour_, nullptr);
    // Target, cost and data are fetched before the charge, since a listener may destroy the
    // component and empty `owner`.
    const Ref<IActionObject> target = owner.lock();
    const Value cost = behaviour->getCost(getBaseCost());
    const Value data = getBaseCommandData();

    for (const auto [resource, amount] : cost.members()) {
        G::player->add(resource, -amount.toInt(), commandType, OrboStatisticsResourceSource::ofCommand(commandType));
        // The first unit of energy is not reported as extra: a cost of 3 reports 2, a cost of 1
        // nothing.
        if (resource == "energy" && amount.toInt() > 1) G::c2s->useExtraEnergy(amount.toInt() - 1);
    }
    if (G::stateMgr->isInFriendMode() && G::player->getCharacteristic("energy") == 0) G::visitMgr->postHelpFeed();
    behaviour->sendCommandInfo(commandType, *target, data);
}

// --- Bar over the target

void QueueableComponent::setupProgressBar() {
    if (!bar_) bar_ = make<WorkBar>(*owner.lock());
    // The worker is passed only while a step runs, so a waiting target shows no name.
    bar_->show(*actionData, currentBehaviour_ ? assignedHero : nullptr, maximumProgress_);
}

void QueueableComponent::updateProgressTextField() {
    // A target with a single step shows no count unless it asks for one.
    const bool isCounted = multistepComponent->maxSteps > 1 || owner.lock()->alwaysShowProgressText();
    bar_->setCount(isCounted ? multistepComponent->getProgressText() : "");
}

void QueueableComponent::setProgress(int value) {
    progress_ = value;
    if (bar_) bar_->setValue(value);
}

void QueueableComponent::hideProgress() {
    if (bar_) bar_->hide();
}

}  // namespace fern
