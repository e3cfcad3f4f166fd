#pragma once

#include <string_view>

#include "platform/base/Value.h"

namespace fern {

// Placeholder: rankings of events.
class RankingsManager : public Object {
public:
    void checkRewards(std::string_view, const Value&) {}
    void handleRankingRequest(const Value&, std::string_view) {}
};

}  // namespace fern
