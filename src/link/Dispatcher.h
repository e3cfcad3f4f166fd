#pragma once

#include <string_view>
#include <unordered_map>

#include "link/DispatchManager.h"
#include "link/handlers/MessageHandlers.h"

namespace fern {

// Takes what the server says. Each message has a handler of its name (`MessageHandlers.h`), or callbacks that somebody
// registered for it, or both. They get only what fits the form of the message (`MessageForms.cpp`).
class Dispatcher : public Object {
public:
    const Ref<DispatchManager> dispatchMgr = make<DispatchManager>();

    Dispatcher();

    // What is about the village and its player waits until a village stands; what opens a window, also until the
    // tutorial is over.
    void dispatchEvent(std::string_view functionName, const Value& args);
    void handleWaitingMessages();
    void forgetWaitingMessages();
    void forgetWaitingDrops();  // a state that comes after them holds what they give

    // Builds the village anew once the content of a new player state is there.
    void initializer();

private:
    struct Handler {
        void (*handle)(const Value& data);
        bool (*isDue)();
    };
    struct Message {
        std::string name;
        Value data;
    };
    void addHandlers(const std::vector<MessageHandler>& handlers, bool (*isDue)());

    std::unordered_map<std::string_view, Handler> handlers_;
    std::vector<Message> waitingMessages_;
};

}  // namespace fern
