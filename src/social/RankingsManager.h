#pragma once

#include <cstdint>
#include <limits>
#include <map>
#include <string>
#include <string_view>

#include "platform/base/Signal.h"
#include "platform/base/Value.h"

namespace fern {

class FriendData;

// The door to the contest of the trophy tree. The server holds one such ranking, so no request names it.
//
// Every answer goes to all who listen to its kind, whoever has asked.
class RankingsManager : public Object {
public:
    static constexpr std::string_view INFO = "trophy_tree_info_request";
    static constexpr std::string_view PAGE = "trophy_tree_page_request";
    static constexpr std::string_view FINAL_REWARD = "trophy_tree_final_reward_request";
    static constexpr std::string_view WAITING_REWARD = "trophy_tree_waiting_reward_request";
    static constexpr std::string_view STATISTIC = "trophy_tree_get_statistic_request";

    // Elements of an "event_statistic"
    static constexpr int DEFEATS = 4;      // [[enemy, count], ...]
    static constexpr int OWED_REWARD = 5;  // [rewards, place]

    Signal<const Value&>& signal(std::string_view replyName) { return signals_[std::string(replyName)]; }
    void handleRankingRequest(const Value& answer, std::string_view replyName) { signal(replyName).dispatch(answer); }

    void requestRankingInfo();
    void requestRankingPageStats(int startPlace, int endPlace);
    void requestRankingFinalRewardInfo(std::int64_t eventEnd);
    void requastRankingWaitingRewardInfo();
    void requestStatistics();

    // Of a fresh player state: a reward that is owed shows when the loading screen has gone.
    void checkRewards(const Value& statistic);

    static Ref<FriendData> toFriendData(const Value& row);  // of the harbour's rankings too
    // Rows of "c_ranking_rewards" that lie within so many places, the best first.
    static Value getRewardsForPlaces(std::string_view rankingId, int firstPlace,
                                     int count = std::numeric_limits<int>::max());
    static int getTimeLeft(std::int64_t end);  // negative once it has passed

private:
    void showOwedReward();

    std::map<std::string, Signal<const Value&>> signals_;
    Value owedReward_;
};

}  // namespace fern
