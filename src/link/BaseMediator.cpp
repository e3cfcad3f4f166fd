/*
 * Sends form-encoded posts through one loader, one after another. A request goes out at once if
 * the line is free, else it joins the queue, and a completed reply sends the next one. A failure
 * closes the loader and stops sending, while the queue keeps its entries.
 */
#include "link/BaseMediator.h"

#include "core/log/Logger.h"

namespace fern {

BaseMediator::BaseMediator() {
    loader_->completed.add(bind(this, &BaseMediator::onComplete));
    loader_->failed.add(bind(this, &BaseMediator::onIOError));
}

void BaseMediator::initService(std::string host) {
    // What is open for the old address is dropped and the flag cleared with it, or later requests
    // would queue behind a reply that never comes. Requests already queued keep the address they
    // were made with.
    loader_->close();
    sendingInProgress_ = false;
    host_ = std::move(host);
}

platform::HttpCall BaseMediator::createRequest(std::string body) const {
    return {.url = host_,
            .method = "POST",
            .body = std::move(body),
            .contentType = "application/x-www-form-urlencoded",
            .headers = {{"ACCEPT", "*/*"}},
            .userAgent = " "};
}

void BaseMediator::addMessage(platform::HttpCall request) {
    // The answer to a long-poll is not abandoned any more once it is here.
    const bool isFree = !sendingInProgress_ && msgQueue_.empty() && !loader_->isAnswered();
    if (sendingEnabled_ && isFree)
        sendMessage(std::move(request));
    else
        msgQueue_.push_back(std::move(request));
}

void BaseMediator::sendMessage(platform::HttpCall request) {
    loader_->send(request);
    sendingInProgress_ = true;
}

void BaseMediator::onComplete(const Bytes&) {
    sendingInProgress_ = false;
    if (!sendingEnabled_ || msgQueue_.empty()) return;

    platform::HttpCall next = std::move(msgQueue_.front());
    msgQueue_.pop_front();
    sendMessage(std::move(next));
}

void BaseMediator::onIOError(const platform::HttpFailure& failure) {
    disableSending();
    Logger::warn("IOError: " + failure.text);
}

void BaseMediator::disableSending() {
    sendingEnabled_ = false;
    sendingInProgress_ = false;
    loader_->close();
}

}  // namespace fern
