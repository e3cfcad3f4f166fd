/*
 * Pairs a component with the behaviour it is to perform, as a command that a worker's list can run
 * or drop.
 */
#pragma once

#include "world/tasks/AsyncCommand.h"
#include "world/tasks/IQueueableComponentBehaviour.h"
#include "world/tasks/QueueableComponent.h"

namespace fern {

// One queued step of work on a target.
class ActionCommand : public AsyncCommand {
public:
    ActionCommand(const Ref<QueueableComponent>& work, const Ref<IQueueableComponentBehaviour>& behaviour)
        : component(work), behaviour_(behaviour) {}

    // Public because CommandList compares its owner with that of the next pair, to leave out a
    // needless walk.
    const Ref<QueueableComponent> component;

    void setHero(const Ref<Hero>& hero) override;
    void execute() override;
    // Also reached by commands still waiting in the list, whose component has held the hero since
    // setHero().
    void cancel() override;

private:
    void onStepCompleted();

    const Ref<IQueueableComponentBehaviour> behaviour_;
};

}  // namespace fern
