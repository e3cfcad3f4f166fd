#pragma once

#include "world/tasks/QueueableComponent.h"

namespace fern {

class WorldObject;

// The work on something that stands on the map. It is destroyed with its owner.
//
//     actionComponent = make<WorldObjectActionComponent>(*this, make<ActionDataObject>("crop", 2, "collect_mound"));
//     actionComponent->commandCompleted.add(bind(this, &Mound::collect));
//     actionComponent->queueAction(boostData);  // at a tap
class WorldObjectActionComponent : public QueueableComponent {
public:
    // With a reset the same work can be done again and again.
    WorldObjectActionComponent(WorldObject& object, const Ref<ActionDataObject>& data,
                               bool resetOnStepCompletion = false);

    Signal<> commandStarted;  // the worker moves and the bar runs

    int getCurrentStep() const { return multistepComponent->currentStep; }
    int getMaxStep() const { return multistepComponent->maxSteps; }
    bool lastStepIsCompleted() const { return getCurrentStep() == getMaxStep(); }
    void resetMultistepCounter() { multistepComponent->setCurrentStep(0); }
    void updateAfterFriendAction() { multistepComponent->setCurrentStep(getCurrentStep() + 1); }
    // See `ActionDataObject::update`. The steps that are done stay, unless "currentStep" names others.
    void updateActionDataProperties(const Value& newProperties);

    std::string getCommandType() const override { return actionData->worldObjectCommandType; }
    void performCommand(const Ref<IQueueableComponentBehaviour>& behaviour) override;
    void completeStep();
    void cancelCommand() override;
    void destroy() override;

protected:
    Value getBaseCost() const override;
    Value getBaseCommandData() const override;

private:
    Ref<WorldObject> object() const;
    void onFrame();
    void endProgress();

    const bool resetOnStepCompletion_;
};

}  // namespace fern
