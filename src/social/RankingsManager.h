#pragma once

#include <string_view>

#include "platform/base/Value.h"

namespace fern {

// Placeholder: rankings of events.
class RankingsManager : public Object {
public:
    // Rows of "c_ranking_rewards" that lie within so many places, the best first.
    Value getRewardsForPlaces(std::string_view rankingId, int firstPlace, int count) const;

    void checkRewards(std::string_view, const Value&) {}
    void handleRankingRequest(const Value&, std::string_view) {}
};

}  // namespace fern
