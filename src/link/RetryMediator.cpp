/*
 * Splits each reply into lines of JSON, hands them to the dispatcher by their action, and then
 * lets the base class go on or opens a long-poll. The handlers feed back into it while they run:
 * `setSessionId` or `refuseSession` ends the wait for a session, and new requests join the queue.
 * After they have run, `isStranded` decides whether the reply has led anywhere. If not, it counts
 * as a failure although it arrived.
 */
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

struct Reply {
    std::vector<Value> messages;
    int damagedLines = 0;
};

// A bad line spoils no other.
Reply readReply(std::string_view text) {
    Reply reply;
    for (const std::string& line : split(text, "\r\n")) {
        if (line.empty()) continue;
        Value message;
        try {
            message = readJson(line);
        } catch (const Error&) {  // then it has no action either
        }
        // JSON without an action counts as damaged too, as no handler could be found for it. Two
        // messages and one broken line give two messages and a count of 1.
        if (message["action"].text().empty())
            ++reply.damagedLines;
        else
            reply.messages.push_back(message);
    }
    return reply;
}

}  // namespace

RetryMediator::RetryMediator() {
    pause_->ticked.add(bind(this, [this] { createHangingRequest(); }));
}

void RetryMediator::openSession(std::string message) {
    // Thrown before any flag changes, so a refused call leaves the session as it was.
    if (sendingInProgress_) throw Error("The line to the server is busy.");
    awaitsSession_ = true;
    isRefused_ = false;
    enableSending();
    sendMessage(createRequest(std::move(message)));
}

void RetryMediator::onComplete(const Bytes& body) {
    const Reply reply = readReply(asText(body));
    // Without a player state the game waits for each message.
    const bool isComplete = reply.damagedLines == 0 || (G::playerStateInit && !reply.messages.empty());
    // An empty reply has no damaged lines and passes, as when a poll ends with no news, but not
    // while a session is awaited.
    if (!isComplete || (awaitsSession_ && reply.messages.empty()))
        return onIOError({0, "What has come is no answer of the server."});
    if (reply.damagedLines > 0)
        Logger::error("Lines of the server that are no messages: " + std::to_string(reply.damagedLines));

    // A poll goes straight to the loader and leaves this flag false, which is how its reply is
    // told from that of a request.
    const bool wasPoll = !std::exchange(sendingInProgress_, true);  // what the handlers ask for waits in any case
    onSuccess.dispatch();
    for (const Value& message : reply.messages)
        guarded([&] { G::dispatcher->dispatchEvent(message["action"].text(), message["data"]); });
    if (sendingEnabled_ && isStranded()) return onIOError({0, "The server has not said what the game waits for."});

    BaseMediator::onComplete(body);
    if (isIdle()) answered.dispatch();
    if (!body.empty()) wasPoll ? pause_->start() : createHangingRequest();
}

// On the way to a player state each answer leads to the next request.
bool RetryMediator::isStranded() const {
    return awaitsSession_ || (!isRefused_ && !G::playerStateInit && msgQueue_.empty());
}

void RetryMediator::onIOError(const platform::HttpFailure& failure) {
    BaseMediator::onIOError(failure);
    onFail.dispatch();
}

void RetryMediator::createHangingRequest(bool isFirst) {
    firstHangingSend_ |= isFirst;
    // Checked before the event queue is flushed into `meta`, so no events are taken out for a poll
    // that is not sent.
    if (!firstHangingSend_ || sendingInProgress_ || !sendingEnabled_ || loader_->isOpen()) return;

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

void RetryMediator::refuseSession() {
    awaitsSession_ = false;
    isRefused_ = true;
}

void RetryMediator::forgetRequests(std::string_view action) {
    std::erase_if(msgQueue_, [action](const platform::HttpCall& request) {
        return action.empty() || readJson(request.body)["action"].text() == action;
    });
}

void RetryMediator::setSessionId(std::string id) {
    awaitsSession_ = false;
    sessionId_ = std::move(id);
    // Waiting requests are finished texts that hold the old id, so each is read, changed and
    // written again.
    for (platform::HttpCall& request : msgQueue_) {
        Value envelope = readJson(request.body);
        envelope.set("sid", sessionId_);
        request.body = writeJson(envelope);
    }
}

}  // namespace fern
