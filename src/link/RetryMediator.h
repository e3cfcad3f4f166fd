#pragma once

#include "link/BaseMediator.h"
#include "platform/run/Timer.h"

namespace fern {

// The line to the game server. It keeps the session id, hands the messages of each reply to the dispatcher, and holds a
// long-poll open while nothing else is under way, so that the server can speak first. Any request abandons the poll.
//
// Some networks answer for everybody until their guest has logged in. What they say holds no message, and is a failure:
// nothing has reached the server.
class RetryMediator : public BaseMediator {
public:
    RetryMediator();

    Signal<> onSuccess;  // a reply is complete; its messages are handled next
    Signal<> onFail;     // a request has failed, and sending is off
    Signal<> answered;   // no request waits any more

    // Turns sending on and sends the message at once, before all that wait. Only while nothing is under way. An answer
    // that neither opens a session nor refuses the player is a failure.
    void openSession(std::string message);
    void refuseSession();
    void forgetRequests(std::string_view action);  // an empty one means all

    // Opens the long-poll when the line is free. The first call arms it for good.
    void createHangingRequest(bool isFirst = false);

    // Requests that wait get the new id too.
    void setSessionId(std::string id);
    const std::string& getSessionId() const { return sessionId_; }

protected:
    void onComplete(const Bytes& reply) override;
    void onIOError(const platform::HttpFailure& failure) override;

private:
    bool isStranded() const;

    std::string sessionId_;
    bool awaitsSession_ = false;
    bool isRefused_ = false;
    bool firstHangingSend_ = false;
    const Ref<platform::Timer> pause_ = make<platform::Timer>(500, 1);  // between two long-polls
};

}  // namespace fern
