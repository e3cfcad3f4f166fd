#pragma once

#include <deque>

#include "platform/base/Signal.h"

namespace fern {

class ActionCommand;
class AsyncCommand;
class Hero;
class QueueableComponent;
class WalkToTileCommand;

// A step of work, and the walk that leads to it.
struct CommandPair {
    Ref<WalkToTileCommand> walk;
    Ref<ActionCommand> action;
};

// What one worker has to do, one command after the other. It registers with the `QueueManager` when it is made, and
// takes the work that waits there whenever it has none of its own.
class CommandList : public Object {
public:
    explicit CommandList(const Ref<Hero>& worker);
    ~CommandList() override;

    Ref<Hero> hero;  // empty once the list is destroyed
    Signal<> commandAdded;
    Signal<> commandsCleared;  // it ran empty, or was cancelled

    void add(const Ref<AsyncCommand>& command);
    void addCommandPair(const CommandPair& pair);  // without the walk when the worker will be there already

    bool isIdle() const { return canBeQueued_ && !current_ && commands_.empty(); }
    bool isNotBusy() const;  // idle, or only out for a walk
    void switchQueueAvailibity(bool canBeQueued);
    void tryToShiftCommandPairFromWaitingList();

    void attempExecute();  // the next command, unless one runs
    void skip();           // the running command
    void cancelQueue();
    void destroy();

protected:
    void created() override;

private:
    void append(const Ref<AsyncCommand>& command);
    void start();
    void onCompleted(AsyncCommand* command);

    std::deque<Ref<AsyncCommand>> commands_;  // those that have not begun
    Ref<AsyncCommand> current_;
    WeakRef<QueueableComponent> currentComponent_;  // what it last took from the waiting list
    bool canBeQueued_ = false;
};

}  // namespace fern
