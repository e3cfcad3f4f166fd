#include "link/RetryMediator.h"

#include "core/Config.h"
#include "core/events/EventBus.h"
#include "core/G.h"
#include "core/log/Logger.h"
#include "link/Dispatcher.h"
#include "platform/base/Utf.h"
#include "platform/io/Formats.h"

namespace fern {

namespace {

// Some networks answer for everybody until their guest has logged in: nothing has reached the server.
bool isWebPage(std::string_view reply) {
    const std::size_t start = reply.find_first_not_of(" \t\r\n");
    return start != reply.npos && reply[start] == '<';
}

}  // namespace

void RetryMediator::reconnect(std::string message) {
    if (sendingInProgress_) throw Error("The line to the server is busy.");
    enableSending();
    sendMessage(createRequest(std::move(message)));
}

void RetryMediator::sendMessage(platform::HttpCall request) {
    ++exchange_;
    BaseMediator::sendMessage(std::move(request));
}

void RetryMediator::onComplete(const Bytes& reply) {
    if (isWebPage(asText(reply))) return onIOError({0, "A web page has come in place of an answer."});

    sendingInProgress_ = true;  // what the handlers ask for waits, also when this was the long-poll
    const int exchange = exchange_;
    onSuccess.dispatch();
    handleMessages(asText(reply));
    if (exchange != exchange_) return;  // the request of a new session is under way

    BaseMediator::onComplete(reply);
    if (!reply.empty()) createHangingRequest();
}

// A bad message spoils no other. Once a handler has opened a new session, nothing counts that the old one has to say.
void RetryMediator::handleMessages(std::string_view reply) {
    const int exchange = exchange_;
    for (const std::string& line : split(reply, "\r\n")) {
        if (exchange != exchange_) return;
        if (line.empty()) continue;
        Value message;
        try {
            message = readJson(line);
        } catch (const Error& error) {
            Logger::error(std::string("A line of the server is no message: ") + error.what());
            continue;
        }
        guarded([&] { G::dispatcher->dispatchEvent(message["action"].toText(), message["data"]); });
    }
}

void RetryMediator::onIOError(const platform::HttpFailure& failure) {
    BaseMediator::onIOError(failure);
    onFail.dispatch();
}

void RetryMediator::createHangingRequest(bool isFirst) {
    firstHangingSend_ |= isFirst;
    if (!firstHangingSend_ || sendingInProgress_ || !sendingEnabled_) return;

    const Value meta = Value::object();
    G::eventBus->flushBackendQueue(meta);
    platform::HttpCall poll = createRequest(writeJson({{"id", G::cfg->getPlayerId()},
                                                       {"type", nullptr},
                                                       {"action", "long_pull"},
                                                       {"data", Value::object()},
                                                       {"meta", meta},
                                                       {"sid", sessionId_}}));
    poll.longPoll = true;
    loader_->send(poll);
}

void RetryMediator::setSessionId(std::string id) {
    sessionId_ = std::move(id);
    for (platform::HttpCall& request : msgQueue_) {
        Value envelope = readJson(request.body);
        envelope.set("sid", sessionId_);
        request.body = writeJson(envelope);
    }
}

}  // namespace fern
