/*
 * Remembers the form being posted and the latest HTTP status, so that a failed post can be
 * reported with the event it carried. On failure the waiting records are dropped, and the
 * remembered form is decoded again to find the event and its type.
 */
#include "core/analytics/StatisticMediator.h"

#include "core/log/ErrbitUtil.h"

namespace fern {

namespace {

// The record inside a posted form.
Value readRecord(const std::string& body) {
    for (const auto& [name, value] : readForm(body)) {
        if (name != "data") continue;
        const Bytes json = fromBase64(value);
        // The sender wraps its single record in a list, hence the first item.
        return readJson(asText(json))[0];
    }
    return {};
}

}  // namespace

StatisticMediator::StatisticMediator() { loader_->status.add(bind(this, &StatisticMediator::onStatus)); }

void StatisticMediator::addMessage(const FormFields& record) {
    if (sendingEnabled_) BaseMediator::addMessage(record);
}

void StatisticMediator::sendMessage(platform::HttpCall request) {
    // Copied first, since the next line moves the request away.
    underWay_ = request.body;
    BaseMediator::sendMessage(std::move(request));
}

void StatisticMediator::onIOError(const platform::HttpFailure& failure) {
    BaseMediator::onIOError(failure);
    msgQueue_.clear();

    const Value record = readRecord(underWay_);
    const std::string event = record["event"].toText(), type = record["properties"]["type"].toText();
    std::vector<std::string> list{event};
    if (!type.empty()) list.push_back(type);
    ErrbitUtil::sendFault(0, "[" + event + "] statistic server error - " + lastStatus_, list);
}

}  // namespace fern
