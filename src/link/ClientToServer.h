#pragma once

#include <string>
#include <string_view>

#include "platform/base/Signal.h"
#include "platform/base/Value.h"

namespace fern {

// Placeholder: requests to the game server.
class ClientToServer : public Object {
public:
    Signal<> gameWillReload;

    virtual void createMsg(std::string_view, std::string_view, const Value& = Value::object(), bool = true,
                           std::string_view = {}, const Value& = {}) {}
    std::string sessionId() const { return {}; }
    void disableSending() {}
    void onFail() {}
    void requestDailyRewards() {}
};

}  // namespace fern
