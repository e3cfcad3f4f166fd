#pragma once

#include <string>

#include "platform/base/Signal.h"

namespace fern {

// Placeholder: requests to the game server.
class ClientToServer : public Object {
public:
    Signal<> gameWillReload;

    std::string getSessionId() const { return {}; }
    void requestDailyRewards() {}
};

}  // namespace fern
