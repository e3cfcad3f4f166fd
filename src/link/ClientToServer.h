#pragma once

#include "platform/base/Signal.h"

namespace fern {

// Placeholder: requests to the game server.
class ClientToServer : public Object {
public:
    Signal<> gameWillReload;

    void requestDailyRewards() {}
};

}  // namespace fern
