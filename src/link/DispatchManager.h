#pragma once

#include <string>
#include <vector>

#include "platform/base/Callback.h"
#include "platform/base/Value.h"

namespace fern {

// Who waits for a message: an object, or whoever knows the name.
struct MessageSource {
    template<class T>
    requires std::is_base_of_v<Object, T> MessageSource(T* object) : object(object) {}
    template<class T>
    MessageSource(const Ref<T>& object) : object(object) {}
    MessageSource(std::string name) : name(std::move(name)) {}
    MessageSource(const char* name) : name(name) {}
    bool operator==(const MessageSource&) const = default;

    WeakRef<Object> object;
    std::string name;
};

// Callbacks for messages of the server, so that a window or a building can wait for the answer to what it asked.
class DispatchManager : public Object {
public:
    using Listener = Callback<const Value&>;

    // The same source and callback stand once under a name.
    void registerCallback(const MessageSource& source, std::string_view response, const Listener& callback);
    // Leaves before it is called.
    void registerOnce(const MessageSource& source, std::string_view response, const Listener& callback);
    void unregister(const MessageSource& source, std::string_view response, const Listener& callback);
    void unregisterAll(const MessageSource& source);
    // From now on such a message is no unknown one, even when nobody waits for it any more.
    void allowLateAnswers(std::string_view response);

    bool isAnyRegistered(std::string_view response) const;
    std::vector<std::string> awaitedResponses() const;
    bool isRegistered(const MessageSource& source, std::string_view response, const Listener& callback) const;

    // Calls those that stand under the name, the oldest first.
    void dispatch(std::string_view response, const Value& data);

private:
    struct RegisteredItem {
        MessageSource source;
        std::string response;
        Listener callback;
        bool once;
        int serial;
    };
    std::vector<RegisteredItem>::iterator findSerial(int serial);

    std::vector<RegisteredItem> items_;  // oldest first
    int lastSerial_ = 0;
};

}  // namespace fern
