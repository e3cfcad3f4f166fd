#include "world/tasks/CommandList.h"

#include "characters/heroes/HeroState.h"
#include "core/G.h"
#include "world/tasks/ActionCommand.h"
#include "world/tasks/QueueManager.h"
#include "world/tasks/WalkToTileCommand.h"

namespace fern {

CommandList::CommandList(const Ref<Hero>& worker) : hero(worker) {}
CommandList::~CommandList() = default;

void CommandList::created() {
    G::queueMgr->addCommandList(this);
    switchQueueAvailibity(true);
}

bool CommandList::isNotBusy() const {
    return canBeQueued_ && commands_.empty() && (!current_ || refCast<WalkToTileCommand>(current_));
}

// --- New work

void CommandList::add(const Ref<AsyncCommand>& command) {
    append(command);
    start();
}

// Both are on the list before the walk begins: one that ends at once must not let other work in between.
void CommandList::addCommandPair(const CommandPair& pair) {
    const auto before = refCast<ActionCommand>(commands_.empty() ? current_ : commands_.back());
    if (!before || before->component->owner != pair.action->component->owner) append(pair.walk);
    add(pair.action);
}

void CommandList::append(const Ref<AsyncCommand>& command) {
    command->setHero(hero);
    command->setCompleteCallback(bind(this, &CommandList::onCompleted));
    commands_.push_back(command);
}

void CommandList::start() {
    attempExecute();
    if (current_) commandAdded.dispatch();  // of what is over already nobody would hear the end
}

void CommandList::switchQueueAvailibity(bool canBeQueued) {
    canBeQueued_ = canBeQueued;
    tryToShiftCommandPairFromWaitingList();
}

// Takes the work on one target, and hands on what belongs to other workers until another target comes.
void CommandList::tryToShiftCommandPairFromWaitingList() {
    std::deque<CommandPair>& waiting = G::queueMgr->waitingList;
    if (waiting.empty() && isIdle()) {
        currentComponent_ = nullptr;
        return commandsCleared.dispatch();
    }
    while (canBeQueued_ && !waiting.empty()) {
        const CommandPair pair = waiting.front();
        const Ref<QueueableComponent>& component = pair.action->component;
        Ref<CommandList> taker = G::queueMgr->listOf(component->assignedHero.get());
        if (!taker) {
            if (currentComponent_.alive() && currentComponent_ != component.get()) return;
            currentComponent_ = component;
            taker = this;
        }
        waiting.pop_front();
        taker->addCommandPair(pair);
    }
}

// --- Running

void CommandList::attempExecute() {
    if (current_ || !hero) return;
    if (commands_.empty()) {
        hero->setAnimation(HeroState::STAND, 1);
        currentComponent_ = nullptr;
        return tryToShiftCommandPairFromWaitingList();
    }
    const Ref<AsyncCommand> command = current_ = commands_.front();
    commands_.pop_front();
    // A command that fails would keep its worker for ever.
    if (!guarded([&] { command->execute(); }) && current_ == command) cancelQueue();
}

void CommandList::onCompleted(AsyncCommand* command) {
    if (current_ == command) current_ = nullptr;
    attempExecute();
}

// --- Giving up

void CommandList::skip() {
    if (const Ref<AsyncCommand> running = std::exchange(current_, nullptr)) running->cancel();
}

void CommandList::cancelQueue() {
    if (!hero) return;
    hero->setAnimation(HeroState::STAND);
    const std::deque<Ref<AsyncCommand>> dropped = std::exchange(commands_, {});
    skip();
    for (const Ref<AsyncCommand>& command : dropped) command->cancel();
    commandsCleared.dispatch();
}

void CommandList::destroy() {
    cancelQueue();
    commandAdded.removeAll();
    commandsCleared.removeAll();
    canBeQueued_ = false;
    hero = nullptr;
}

}  // namespace fern
