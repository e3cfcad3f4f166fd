/*
 * Connects a TextSocket to a small listening peer on the same machine and follows one connection
 * from refused arguments to hanging up. Wrong arguments throw at once, while the outcome of a
 * connection arrives through signals as the Loop is stepped. The signals add to one string, so it
 * shows their order and number.
 */
#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

#include "platform/base/Errors.h"
#include "platform/io/TextSocket.h"
#include "platform/run/Loop.h"

using namespace fern;
using namespace fern::platform;

namespace {

// Hears one connection on loopback.
class Peer {
public:
    Peer() {
        address_.sin_family = AF_INET;
        address_.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof address_;
        // The port is 0 at this point, so the system picks a free one and getsockname reads it
        // back. The leading :: selects the system's bind rather than fern's.
        if (::bind(listener_, reinterpret_cast<sockaddr*>(&address_), size) == 0 && listen(listener_, 1) == 0)
            getsockname(listener_, reinterpret_cast<sockaddr*>(&address_), &size);
    }
    ~Peer() { hangUp(); }

    std::uint32_t port() const { return ntohs(address_.sin_port); }
    // Accepting waits until the first read; the system completes the connection before that,
    // thanks to the queue that listen sets up. The call blocks until all bytes are there, and
    // gives "" when the connection ends early.
    std::string read(std::size_t length) {
        if (connection_ < 0) connection_ = accept(listener_, nullptr, nullptr);
        std::string text(length, '\0');
        return recv(connection_, text.data(), length, MSG_WAITALL) == ssize_t(length) ? text : "";
    }
    void hangUp() {
        close(connection_);
        close(listener_);
    }

private:
    int listener_ = socket(AF_INET, SOCK_STREAM, 0);
    int connection_ = -1;
    sockaddr_in address_{};
};

}  // namespace

TEST(TextSocket, SendsTextsUntilThePeerHangsUp) {
    Peer peer;
    const auto socket = make<TextSocket>();
    std::string heard;
    socket->connected.add(unowned([&] { heard += "connected "; }));
    socket->failed.add(unowned([&] { heard += "failed "; }));
    const auto hear = [&](const std::string& expected) {
        return Loop::stepUntil([&] {
            // Gives other threads a chance between two steps.
            std::this_thread::yield();
            return heard == expected;
        });
    };

    EXPECT_THROW(socket->connect("127.0.0.1/path", 80), Error);
    EXPECT_THROW(socket->connect("127.0.0.1", 70000), Error);
    EXPECT_THROW(socket->send("too early"), Error);

    socket->connect("127.0.0.1", peer.port());
    // Nothing is reported from inside connect, only from a later step.
    EXPECT_EQ("", heard);
    EXPECT_TRUE(hear("connected "));
    socket->send("grün\n");
    // Seven bytes: "ü" takes two, and a zero byte closes each text.
    EXPECT_EQ(std::string("grün\n\0", 7), peer.read(7));

    peer.hangUp();
    EXPECT_TRUE(hear("connected failed "));
    EXPECT_FALSE(socket->isConnected());
    // The peer closed its listening socket as well, so this attempt must fail. The same TextSocket
    // can be used again after a failure and reports a second one.
    socket->connect("127.0.0.1", peer.port());
    EXPECT_TRUE(hear("connected failed failed "));
}
