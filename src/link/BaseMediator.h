#pragma once

#include <deque>

#include "platform/io/Formats.h"
#include "platform/io/HttpRequest.h"

namespace fern {

// Posts to one address: one request at a time, in the order in which they were made. No request is ever sent twice.
class BaseMediator : public Object {
public:
    BaseMediator();

    virtual void initService(std::string host);
    void addMessage(std::string message) { addMessage(createRequest(std::move(message))); }
    void addMessage(const FormFields& variables) { addMessage(createRequest(writeForm(variables))); }
    // No request waits for its answer. One whose answer is being handled has it, and a long-poll does not count.
    bool isIdle() const { return msgQueue_.empty() && (!sendingInProgress_ || !loader_->isOpen()); }
    bool isSendingEnabled() const { return sendingEnabled_; }
    // Abandons what is open. Later requests wait until sending is enabled again.
    void disableSending();

protected:
    virtual void sendMessage(platform::HttpCall request);
    virtual void onComplete(const Bytes& reply);
    virtual void onIOError(const platform::HttpFailure& failure);

    platform::HttpCall createRequest(std::string body) const;
    void enableSending() { sendingEnabled_ = true; }

    const Ref<platform::HttpRequest> loader_ = make<platform::HttpRequest>();
    std::deque<platform::HttpCall> msgQueue_;
    bool sendingInProgress_ = false;
    bool sendingEnabled_ = true;

private:
    void addMessage(platform::HttpCall request);

    std::string host_;
};

}  // namespace fern
