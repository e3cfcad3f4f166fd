/*
 * Runs one step on a component and reports its end to the worker's list. The component holds the
 * hero during the step and is released on completion and on cancelling.
 */
#include "world/tasks/ActionCommand.h"

#include "core/G.h"
#include "economy/Player.h"
#include "world/tasks/QueueManager.h"

namespace fern {

void ActionCommand::setHero(const Ref<Hero>& hero) {
    // Assigned already when queued: CommandList uses the component's hero to send further work on
    // this target to the same worker.
    AsyncCommand::setHero(hero);
    component->assignHero(hero);
}

void ActionCommand::execute() {
    if (!component->ensureQueuedStep(*behaviour_)) return G::queueMgr->executeNextCommand(*hero_);
    // Needed again, because an earlier step on the same component dismissed the hero when it
    // ended.
    component->assignHero(hero_);
    component->commandCompleted.addOnce(bind(this, &ActionCommand::onStepCompleted));
    component->playerActionStarted.dispatch();
    component->performCommand(behaviour_);
}

void ActionCommand::onStepCompleted() {
    component->dismissHero();
    component->commandCanceled.removeAll();
    if (G::player->getCharacteristic("energy") == 0) G::queueMgr->notEnoughtEnergyHandler();
    // Last, since the callback may start the next command at once.
    complete();
}

void ActionCommand::cancel() {
    // Unhooked first, so that cancelling cannot be taken for a completed step.
    component->commandCompleted.remove(bind(this, &ActionCommand::onStepCompleted));
    component->cancelCommand();
    component->dismissHero();
}

}  // namespace fern
