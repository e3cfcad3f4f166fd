/*
 * Sends each message as one line, or keeps it in order until there is a connection. A message that
 * cannot go out starts the 3-second timer, whose ticks try to connect until onConnected stops it
 * and sends what waited. Changing the server closes the old connection first and leaves the queue
 * alone.
 */
#include "core/log/SocketQueue.h"

#include "core/log/Logger.h"
#include "platform/base/Errors.h"

namespace fern {

SocketQueue::SocketQueue() : socket_(make<platform::TextSocket>()), reconnect_(make<platform::Timer>(3000)) {
    socket_->connected.add(bind(this, &SocketQueue::onConnected));
    socket_->failed.add(bind(this, &SocketQueue::onFailed));
    reconnect_->ticked.add(bind(this, &SocketQueue::connect));
}

void SocketQueue::setServer(std::string server, std::uint32_t port) {
    socket_->close();
    server_ = std::move(server);
    port_ = port;
    connect();
}

void SocketQueue::connect() {
    try {
        socket_->connect(server_, port_);
    } catch (const Error& error) {
        Logger::error(std::string("SecurityError in SocketLogger: ") + error.what());
    }
}

void SocketQueue::send(const std::string& message, const std::string& prefix) {
    if (socket_->isConnected()) return socket_->send(prefix + message + "\n");
    waiting_.push_back(prefix + message);
    reconnect_->start();
}

void SocketQueue::onConnected() {
    reconnect_->stop();
    // The queue is emptied before the loop, so a send that has to wait again appends to a fresh
    // queue, not to the one being walked.
    for (const std::string& text : std::exchange(waiting_, {})) send(text);
}

void SocketQueue::onFailed(const platform::TextSocket::Failure& failure) {
    Logger::error("error in SocketQueue (probalby wrong ip adress): " + std::to_string(failure.code) + "\n" +
                  failure.text + "\n(note: if you're a tester - don't report it)");
}

}  // namespace fern
