#pragma once

#include <deque>
#include <string_view>
#include <vector>

#include "world/tasks/CommandList.h"

namespace fern {

// Shares out the player's work: to the hero first, then to the nearest villager that is free. What nobody can take now
// waits, and all steps on one target stay with one worker.
class QueueManager : public Object {
public:
    QueueManager();
    ~QueueManager() override;

    Signal<> commandAdded;     // to any worker's list
    Signal<> commandsCleared;  // every worker is idle, or all work was cancelled
    Ref<CommandList> playersCommandList;
    std::deque<CommandPair> waitingList;

    // --- Workers

    void addCommandList(const Ref<CommandList>& list);
    void removeCommandList(const Ref<CommandList>& list);
    Ref<CommandList> listOf(const Hero* hero) const;  // empty for who does not work
    bool isIdle() const;                              // all of them

    // --- Work

    void queue(const CommandPair& pair);
    void executeNextCommand(const Hero& hero);  // drops what the worker is doing
    void cancelQueue();

    // --- Shortages cancel all work, and offer a way out

    void notEnoughResourceHandler(std::string_view resourceType);
    void notEnoughtEnergyHandler();

private:
    void queueInFriendsVillage(const CommandPair& pair);
    void queueForVillagers(const CommandPair& pair);
    void giveToNearest(std::vector<Ref<CommandList>> candidates, const CommandPair& pair);
    void checkIfAllCompleted();

    std::vector<Ref<CommandList>> commandLists_;
};

}  // namespace fern
