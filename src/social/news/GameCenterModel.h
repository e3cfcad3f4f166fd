#pragma once

#include <string_view>

#include "platform/base/Value.h"

namespace fern {

// The inbox as the news centre last told it, without what the player has answered since.
class GameCenterModel {
public:
    Value getRequests() const { return copyOf(requests_); }
    Value getGifts() const { return copyOf(gifts_); }
    int getRequestsAndGiftsCount() const;  // -1 before the first fill

    void setRequestsAndGifts(const Value& entries);
    void removeRequest(std::string_view id);  // removes a request or a gift

private:
    static Value copyOf(const Value& list);

    Value requests_;
    Value gifts_;
};

}  // namespace fern
