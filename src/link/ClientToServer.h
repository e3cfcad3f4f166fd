#pragma once

#include <string>

#include "platform/base/Signal.h"

namespace fern {

// Placeholder: requests to the game server.
class ClientToServer : public Object {
public:
    Signal<> gameWillReload;

    std::string sessionId() const { return {}; }
    void disableSending() {}
    void onFail() {}
    void requestDailyRewards() {}
};

}  // namespace fern
