#pragma once

#include "platform/base/Signal.h"

namespace fern {

// Placeholder: the queue of work for the hero and the villagers.
class QueueManager : public Object {
public:
    Signal<> commandAdded;
    Signal<> commandsCleared;

    void cancelQueue() {}
};

}  // namespace fern
