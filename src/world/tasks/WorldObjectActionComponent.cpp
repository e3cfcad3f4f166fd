/*
 * Runs a step of work on a map object as a count of frames. `performCommand` hangs `onFrame` on
 * `G::enterFrame`, which raises the progress until `completeStep` settles the step, tells the
 * listeners and clears the bar. Finishing, cancelling and destroying all take `onFrame` off again,
 * so no count outlives its step. The steps that are done live in `multistepComponent`, and
 * `actionData` describes the work.
 */
#include "world/tasks/WorldObjectActionComponent.h"

#include <algorithm>

#include "characters/heroes/Hero.h"
#include "core/events/EventBus.h"
#include "core/events/IngameEvents.h"
#include "core/G.h"
#include "world/map/Tile.h"
#include "world/tasks/QueueManager.h"
#include "world/WorldObject.h"

namespace fern {

WorldObjectActionComponent::WorldObjectActionComponent(WorldObject& object, const Ref<ActionDataObject>& data,
                                                       bool resetOnStepCompletion)
    : QueueableComponent(object, data), resetOnStepCompletion_(resetOnStepCompletion) {
    object.getDestroyedSignal().add(bind(this, &WorldObjectActionComponent::destroy));
}

Ref<WorldObject> WorldObjectActionComponent::object() const { return static_cast<WorldObject*>(owner.peek()); }

void WorldObjectActionComponent::updateActionDataProperties(const Value& newProperties) {
    actionData->update(newProperties);
    // `update` has run by now, so a step of 0 would wipe out what is done. The count of
    // `multistepComponent` is put back instead, which means that an explicit 0 cannot start the
    // work afresh.
    if (newProperties["currentStep"].toInt() == 0) actionData->currentStep = getCurrentStep();
    setActionData(actionData);
}

// --- A step

void WorldObjectActionComponent::performCommand(const Ref<IQueueableComponentBehaviour>& behaviour) {
    QueueableComponent::performCommand(behaviour);
    // Without the resources nothing below has begun: no frame is counted and `commandStarted`
    // stays silent.
    if (!validateResourceAvailability()) return;
    animateHero();
    setupProgressBar();
    updateProgressTextField();
    setProgress(0);
    G::enterFrame.add(bind(this, &WorldObjectActionComponent::onFrame));
    commandStarted.dispatch();
    playSound();
}

void WorldObjectActionComponent::onFrame() {
    // Checked before the count goes up, so a full bar is seen for one frame: with a maximum of 3,
    // three frames fill it and the fourth completes the step.
    if (progress_ >= maximumProgress_) return completeStep();
    setProgress(progress_ + 1);
}

void WorldObjectActionComponent::completeStep() {
    // A potion or a friend's help may have left nothing to do while the bar ran.
    if (getCommandType().empty() || !ensureQueuedStep(*currentBehaviour_))
        return G::queueMgr->executeNextCommand(*assignedHero);
    if (!validateResourceAvailability()) return;
    // The step is reported as what it was, whatever its listeners make of the object.
    const Ref<WorldObject> target = object();
    const std::string commandType = getCommandType();

    // Must come before `endProgress`, which looks at the step queue to decide whether the bar
    // stays.
    multistepComponent->handleStepCompleted();
    endProgress();
    sendCommandInfo(commandType);
    G::eventBus->dispatchEvent(make<InteractableActionEvent>(*target, commandType));
    commandCompleted.dispatch();
    // Last, so that the listeners above still see the count of steps as it was before the reset.
    if (resetOnStepCompletion_) resetMultistepCounter();
}

void WorldObjectActionComponent::endProgress() {
    stopRepeatingSound();
    G::enterFrame.remove(bind(this, &WorldObjectActionComponent::onFrame));
    setProgress(0);
    // With more steps queued the bar stays, empty, and only its text changes.
    if (multistepComponent->stepQueue.empty()) return hideProgress();
    updateProgressTextField();
}

void WorldObjectActionComponent::cancelCommand() {
    multistepComponent->resetQueueCounter();
    endProgress();
    QueueableComponent::cancelCommand();
}

void WorldObjectActionComponent::destroy() {
    G::enterFrame.remove(bind(this, &WorldObjectActionComponent::onFrame));
    commandStarted.removeAll();
    QueueableComponent::destroy();
}

// --- What the object says

Value WorldObjectActionComponent::getBaseCost() const {
    // A cost is a negative change: a tile that takes 3 energy gives -3.
    return {{"energy", -object()->getTile()->getEnergyCostOnCollider()}};
}

Value WorldObjectActionComponent::getBaseCommandData() const {
    const Ref<WorldObject> target = object();
    Value data = target->getExtraCommandParameters();
    data.set("column", target->getAnchor().column);
    data.set("row", target->getAnchor().row);
    return data;
}

}  // namespace fern
