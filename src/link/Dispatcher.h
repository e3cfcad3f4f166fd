#pragma once

#include <string_view>
#include <unordered_map>

#include "link/DispatchManager.h"

namespace fern {

// Takes what the server says. Each message has a handler of its name (`MessageHandlers.h`), or callbacks that somebody
// registered for it, or both.
class Dispatcher : public Object {
public:
    const Ref<DispatchManager> dispatchMgr = make<DispatchManager>();

    Dispatcher();

    void dispatchEvent(std::string_view functionName, const Value& args);

    // Builds the village anew once the content of a new player state is there.
    void initializer();

    // Gifts and purchases from outside the game. They wait until a village stands.
    void updateTransactions(const Value& transactions);
    void applyQueuedTransactions();
    void forgetTransactions();

private:
    std::unordered_map<std::string_view, void (*)(const Value&)> handlers_;
    std::vector<Value> queuedTransactions_;
    bool canApplyTransactions_ = false;
};

}  // namespace fern
