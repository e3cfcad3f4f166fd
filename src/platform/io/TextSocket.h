#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "platform/base/Signal.h"

namespace fern::platform {

// Sends texts to another machine, each ended by a zero byte. Signals come between frames.
class TextSocket : public Object {
public:
    struct Failure {
        int code;  // of the network library
        std::string text;
    };

    Signal<> connected;
    Signal<const Failure&> failed;  // the attempt, or the connection later

    TextSocket();
    ~TextSocket() override;

    // Drops an earlier connection. Throws when there can be no such address.
    void connect(const std::string& host, std::uint32_t port);
    bool isConnected() const;
    void send(std::string_view text);
    void close();

private:
    class Connection;
    std::unique_ptr<Connection> connection_;
};

}  // namespace fern::platform
