#pragma once

#include "link/BaseMediator.h"

namespace fern {

// The line to the game server. It keeps the session id, hands the messages of each reply to the dispatcher, and holds a
// long-poll open while nothing else is under way, so that the server can speak first. Any request abandons the poll.
class RetryMediator : public BaseMediator {
public:
    Signal<> onSuccess;  // a reply is complete; its messages are handled next
    Signal<> onFail;     // a request has failed, and sending is off

    // Turns sending on and sends the message at once, before all that wait. Only while nothing is under way.
    void reconnect(std::string message);
    void forgetRequests() { msgQueue_.clear(); }

    // Opens the long-poll when the line is free. The first call arms it for good.
    void createHangingRequest(bool isFirst = false);

    // Requests that wait get the new id too.
    void setSessionId(std::string id);
    const std::string& getSessionId() const { return sessionId_; }

protected:
    void sendMessage(platform::HttpCall request) override;
    void onComplete(const Bytes& reply) override;
    void onIOError(const platform::HttpFailure& failure) override;

private:
    void handleMessages(std::string_view reply);

    std::string sessionId_;
    bool firstHangingSend_ = false;
    int exchange_ = 0;  // counts the requests sent
};

}  // namespace fern
