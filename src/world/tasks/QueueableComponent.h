#pragma once

#include <string>
#include <string_view>

#include "core/machine/MultistepComponent.h"
#include "world/tasks/ActionDataObject.h"

namespace fern {

class Hero;
class IActionObject;
class IQueueableComponentBehaviour;
class WorkBar;

// The player's work on one target. A step is queued by a tap, started when a worker has come, and charged, counted and
// reported only when its bar is full.
class QueueableComponent : public Object {
public:
    WeakRef<IActionObject> owner;  // empty once the component is destroyed
    Ref<ActionDataObject> actionData;
    const Ref<MultistepComponent> multistepComponent = make<MultistepComponent>(0, 1);
    Ref<Hero> assignedHero;  // the worker that all its steps go to

    Signal<> playerActionStarted;  // a worker is about to start a step
    Signal<> commandCompleted;     // the worker moves on after listeners of priority 0, and before those of -1
    Signal<> commandCanceled;      // forgets its listeners whenever a step completes or is cancelled

    // Queues a step, boosted by a row of "c_boost" or plain with a cost list on top of its energy. False when no step
    // is left, or the hero cannot get there.
    bool queueAction(const Value& boostData = {}, const Value& extraCost = {});
    virtual bool canQueueAction() const;
    virtual std::string getCommandType() const = 0;
    virtual void destroy();  // stops a running step, and sends its worker on

    // --- For the command that performs a step

    virtual void assignHero(const Ref<Hero>& hero);
    virtual void dismissHero();
    // Queues a step when none waits. False when there is nothing to do any more.
    bool ensureQueuedStep(const IQueueableComponentBehaviour& behaviour);
    virtual void performCommand(const Ref<IQueueableComponentBehaviour>& behaviour);
    virtual void cancelCommand();

protected:
    QueueableComponent(IActionObject& target, const Ref<ActionDataObject>& data);
    ~QueueableComponent() override;

    void setActionData(const Ref<ActionDataObject>& data);
    virtual void queueStep(int queuedSteps);
    virtual int getDefaultMaxProgress() const { return 120; }  // frames of a step without an animation

    // --- The worker

    void animateHero();  // also sets `maximumProgress_`, and repeats the sound with the animation
    void playSound();
    void stopRepeatingSound();

    // --- Cost and request

    virtual Value getBaseCost() const = 0;  // amounts by resource
    virtual Value getBaseCommandData() const { return Value::object(); }
    bool validateResourceAvailability();  // a shortage cancels all work
    void sendCommandInfo(std::string_view commandType);

    // --- Bar over the target

    virtual void setupProgressBar();
    virtual void updateProgressTextField();
    virtual void setProgress(int value);
    void hideProgress();

    int progress_ = 0;  // frames of the running step
    int maximumProgress_ = 0;
    Ref<IQueueableComponentBehaviour> currentBehaviour_;  // empty between steps

private:
    int stepsLeft() const { return multistepComponent->maxSteps - multistepComponent->currentStep; }

    Ref<WorkBar> bar_;  // since the first step was queued
};

}  // namespace fern
