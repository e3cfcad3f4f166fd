#pragma once

#include "link/BaseMediator.h"

namespace fern {

// Posts analytics records, one at a time. The first that does not arrive is reported to the error host and ends it: the
// game has better uses for a bad connection.
class StatisticMediator : public BaseMediator {
public:
    StatisticMediator();

    void addMessage(const FormFields& record);

protected:
    void sendMessage(platform::HttpCall request) override;
    void onIOError(const platform::HttpFailure& failure) override;

private:
    void onStatus(int status) { lastStatus_ = std::to_string(status); }

    std::string underWay_;
    std::string lastStatus_ = "null";
};

}  // namespace fern
