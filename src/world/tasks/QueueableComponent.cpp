#include "world/tasks/QueueableComponent.h"

#include <algorithm>
#include <cmath>

#include "characters/heroes/Hero.h"
#include "characters/heroes/HeroState.h"
#include "core/G.h"
#include "core/GameEnum.h"
#include "economy/Player.h"
#include "gui/widgets/GUIProgressBar.h"
#include "gui/widgets/GUITextField.h"
#include "hud/indicators/WorldHudIndicator3d.h"
#include "hud/MobileUIScale.h"
#include "link/ClientToServer.h"
#include "media/Layers.h"
#include "media/SoundEffectManager.h"
#include "publisher/OrboStatisticsResourceSource.h"
#include "social/VisitManager.h"
#include "world/camera/Camera.h"
#include "world/GameManager.h"
#include "world/GameState.h"
#include "world/IActionObject.h"
#include "world/map/TransformationUtil.h"
#include "world/path/PathFinder.h"
#include "world/tasks/ActionCommand.h"
#include "world/tasks/QueueableComponentBoostBehaviour.h"
#include "world/tasks/QueueableComponentNormalBehaviour.h"
#include "world/tasks/QueueManager.h"
#include "world/tasks/WalkToTileCommand.h"

namespace fern {

using lumencore::Clip;

namespace {

constexpr int barWidth = 66, barHeight = 13;
constexpr int nameWidth = 200, nameAbove = 42, counterWidth = 70;
constexpr double leastZoomOfBars = 0.7;  // farther away there are only their discs
constexpr int heightOfWorker = 100;      // with room for the disc
constexpr int reachOfBar = 75;           // to either side, with half a face

int lowestBarY(const IActionObject& target) {
    constexpr int overTheGround = 38;
    return target.getNode()->y() - overTheGround;
}

// Below the top bar it slips down over the target, and leaves the screen together with it.
int keptInSight(int barY, const IActionObject& target) {
    const double top = TransformationUtil::stageToWorld({0, G::uiScale->getTopPanelHeight()}).y;
    return std::max(barY, std::min(int(top) + nameAbove, lowestBarY(target)));
}

Ref<IQueueableComponentBehaviour> behaviourOf(const Value& boostData, const Value& extraCost) {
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
    if (!PathFinder::findPath(*G::player->hero->getTile(), *tile)) {
        Hero::showUnreachable(target->getPosition());
        return false;
    }

    const Ref<IQueueableComponentBehaviour> behaviour = behaviourOf(boostData, extraCost);
    queueStep(behaviour->getAmountOfQueuedSteps(stepsLeft()));
    G::queueMgr->queue({make<WalkToTileCommand>(tile), make<ActionCommand>(this, behaviour)});
    return !multistepComponent->stepQueue.empty();  // it may have been refused at once
}

void QueueableComponent::queueStep(int queuedSteps) {
    setupProgressBar();
    multistepComponent->queueStep(queuedSteps);
    updateProgressTextField();
}

// --- A step

void QueueableComponent::assignHero(const Ref<Hero>& hero) { assignedHero = hero; }
void QueueableComponent::dismissHero() { assignedHero = nullptr; }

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
    commandCanceled.removeAll();
}

// The listeners of `commandCompleted` stay: one of them may be destroying the target, and the worker has yet to hear.
void QueueableComponent::destroy() {
    const Ref<QueueableComponent> self = this;
    stopRepeatingSound();
    hideProgress();
    multistepComponent->resetQueueCounter();
    commandCanceled.removeAll();
    owner = nullptr;
    const Ref<Hero> worker = std::exchange(assignedHero, nullptr);
    if (std::exchange(currentBehaviour_, nullptr) && worker) G::queueMgr->executeNextCommand(*worker);
}

// --- The worker

void QueueableComponent::animateHero() {
    Hero& hero = *assignedHero;
    hero.node->setScaleX(hero.node->x() > owner.lock()->getPosition().x ? 1 : -1);
    if (!HeroState::hasAnimation(actionData->animation)) {
        hero.setAnimation(HeroState::STAND);
        maximumProgress_ = getDefaultMaxProgress();
        return;
    }
    currentBehaviour_->playHeroAnimation(hero, *actionData);
    maximumProgress_ = hero.clip->duration() * currentBehaviour_->getAnimationRepeats(*actionData);
    hero.clip->addListener(Clip::LOOP_FINISHED, bind(this, &QueueableComponent::playSound));
}

void QueueableComponent::playSound() {
    std::string_view sound = SoundEffectManager::getPlayerSound(actionData->worldObjectCommandType);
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
    const Ref<IActionObject> target = owner.lock();
    const Value cost = behaviour->getCost(getBaseCost());
    const Value data = getBaseCommandData();

    for (const auto [resource, amount] : cost.members()) {
        G::player->add(resource, -amount.toInt(), commandType, OrboStatisticsResourceSource::ofCommand(commandType));
        if (resource == "energy" && amount.toInt() > 1) G::c2s->useExtraEnergy(amount.toInt() - 1);
    }
    if (G::stateMgr->isInFriendMode() && G::player->getCharacteristic("energy") == 0) G::visitMgr->postHelpFeed();
    behaviour->sendCommandInfo(commandType, *target, data);
}

// --- Bar and step counter

void QueueableComponent::setupProgressBar() {
    if (!progressBar_) {
        progressBar_ = make<GUIProgressBar>("progressbar_task", barWidth, barHeight);
        workName_ = progressBar_->addText("floating_text", {-nameWidth / 2.0, -nameAbove, nameWidth, 30});
    }
    progressBar_->disposeChild(std::exchange(tool_, progressBar_->addImage(toolPicture(), {-barWidth / 2.0 - 8, 0})));
    G::gameMgr->addProgressBarToLayer(progressBar_);
    std::erase(withBar_, this);
    withBar_.push_back(this);
    showSign(false);
    G::camera->zoomChanged.add(bind(this, &QueueableComponent::onZoomChanged));
    onZoomChanged();
    progressBar_->setMax(std::max(maximumProgress_, 1));
    workName_->setText(currentBehaviour_ ? actionData->label : "");
}

std::string_view QueueableComponent::toolPicture() const {
    const std::string_view work = actionData->worldObjectCommandType;
    if (work == WorldObjectCommandEnum::BUILD_PROGRESS) return "task_build";
    if (work == WorldObjectCommandEnum::COLLECT_FISHING) return "task_fish";
    if (work.starts_with("collect")) return "task_collect";
    if (work.starts_with("water")) return "task_water";
    return actionData->animation == HeroState::CHOP ? "task_cut" : "task_crop";
}

// The sign over the target gives its place to the bar.
void QueueableComponent::showSign(bool shown) {
    const Ref<IActionObject> target = owner.lock();
    const Ref<WorldHudIndicator3d> sign = target ? target->getIndicator() : nullptr;
    if (sign) sign->stepAside(!shown);
}

void QueueableComponent::onZoomChanged() {
    const bool isNear = G::camera->currentZoom() >= leastZoomOfBars;
    progressBar_->setBarVisible(isNear);
    workName_->setVisible(isNear);
    placeBar();
}

// The view moves, too. Where two work side by side, the upper bar makes way, so that their names do not run into one.
// What still waits for its worker shows no name, and keeps its bar.
void QueueableComponent::placeBar() {
    constexpr double width = 150, height = 58;
    if (!owner.alive()) return;
    barPlace_ = {double(owner.peek()->getGuiX()), double(barY())};
    heightOfTarget_ = barPlace_.y;
    for (bool makesWay = bool(currentBehaviour_); makesWay;) {
        makesWay = false;
        for (const WeakRef<QueueableComponent>& each : withBar_) {
            const QueueableComponent* lower = each.peek();
            if (!lower || !lower->currentBehaviour_ || !lower->standsBelow(*this)) continue;
            if (std::abs(lower->barPlace_.x - barPlace_.x) >= width) continue;
            if (lower->barPlace_.y - barPlace_.y >= height) continue;
            barPlace_.y = lower->barPlace_.y - height;
            makesWay = true;
        }
    }
    if (progressBar_) progressBar_->node->setPosition(barPlace_.x, barPlace_.y);
    if (progressTextField_) progressTextField_->node->setPosition(barPlace_.x + barWidth / 2, barPlace_.y - 15);
}

bool QueueableComponent::standsBelow(const QueueableComponent& other) const {
    return std::pair(heightOfTarget_, this) > std::pair(other.heightOfTarget_, &other);
}

// At the right end of the bar.
void QueueableComponent::updateProgressTextField() {
    const Ref<IActionObject> target = owner.lock();
    if (multistepComponent->maxSteps < 2 && !target->alwaysShowProgressText()) return;
    if (!progressTextField_) progressTextField_ = make<GUITextField>("counting", counterWidth, 30);
    placeBar();  // the counter may show before the bar
    G::layers->ingameGuiLayer->addChild(progressTextField_->node);
    progressTextField_->setText(multistepComponent->getProgressText());
}

Rectangle QueueableComponent::getBarBounds(const IActionObject& target) {
    constexpr int toolWidth = 27, below = 12;
    return {double(target.getGuiX() - barWidth / 2 - toolWidth), double(getBarY(target) - nameAbove),
            toolWidth + barWidth + counterWidth, nameAbove + below};
}

int QueueableComponent::getBarY(const IActionObject& target) {
    return keptInSight(std::min(target.getGuiY(), lowestBarY(target)), target);
}

// Whoever works close behind or beside the target looks out from under the bar.
int QueueableComponent::barY() const {
    const Ref<IActionObject> target = owner.lock();
    const int overTarget = getBarY(*target);
    if (!currentBehaviour_ || !assignedHero) return overTarget;
    const lumencore::Node& worker = *assignedHero->node;
    if (std::abs(worker.x() - target->getGuiX()) > reachOfBar) return overTarget;
    return keptInSight(std::min(overTarget, int(worker.y()) - heightOfWorker), *target);
}

void QueueableComponent::setProgress(int value) {
    progress_ = value;
    if (progressBar_) progressBar_->setValue(value);
}

void QueueableComponent::hideProgress() {
    G::camera->zoomChanged.remove(bind(this, &QueueableComponent::onZoomChanged));
    G::gameMgr->removeProgressBarFromLayer(progressBar_);
    std::erase(withBar_, this);
    showSign(true);
    if (progressTextField_) progressTextField_->node->detachFromParent();
}

}  // namespace fern
