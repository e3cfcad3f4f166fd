#pragma once

#include <deque>
#include <string>

#include "platform/io/TextSocket.h"
#include "platform/run/Timer.h"

namespace fern {

// Sends lines to a developer's machine. They wait for as long as it cannot be reached.
class SocketQueue : public Object {
public:
    SocketQueue();

    void setServer(std::string server, std::uint32_t port);
    void send(const std::string& message, const std::string& prefix = {});

private:
    void connect();
    void onConnected();
    void onFailed(const platform::TextSocket::Failure& failure);

    Ref<platform::TextSocket> socket_;
    Ref<platform::Timer> reconnect_;
    std::string server_;
    std::uint32_t port_ = 0;
    std::deque<std::string> waiting_;
};

}  // namespace fern
