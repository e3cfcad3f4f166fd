/*
 * Sends the contest requests to the server and prepares contest data for display. A reward owed to
 * the player is held back until the loading bar has completed and then shown in a popup. Player
 * rows become friend records, and reward rows are picked from the content tables by place.
 */
#include "social/RankingsManager.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/G.h"
#include "core/time/TimeManager.h"
#include "economy/RewardUtil.h"
#include "gui/windows/MobilePopupManager.h"
#include "link/ClientToServer.h"
#include "platform/base/Numbers.h"
#include "social/neighbours/FriendData.h"
#include "startup/Main.h"

namespace fern {

void RankingsManager::requestRankingInfo() { G::c2s->getContestInfo(); }
void RankingsManager::requestRankingPageStats(int start, int end) { G::c2s->getContestPage(start, end); }
void RankingsManager::requestRankingFinalRewardInfo(std::int64_t end) { G::c2s->getContestFinalReward(end); }
void RankingsManager::requastRankingWaitingRewardInfo() { G::c2s->getContestWaitingReward(); }
void RankingsManager::requestStatistics() { G::c2s->getContestStatistic(); }

// Of several states that come during one loading screen only the last one counts.
void RankingsManager::checkRewards(const Value& statistic) {
    const Value& owed = statistic[OWED_REWARD];
    // A state that owes nothing clears what an earlier one left.
    owedReward_ = owed[0].size() > 0 ? owed : Value();
    if (owedReward_.isList()) G::main->loadingBarCompleted.addOnce(bind(this, &RankingsManager::showOwedReward));
}

void RankingsManager::showOwedReward() {
    // Takes the reward out of the field, so that it is shown once.
    const Value owed = std::exchange(owedReward_, Value());
    if (RewardUtil::isKnown(owed[0][0])) G::popwMgr->addPopup(PopupEnum::TROPHY_TREE_REWARD_POPUP, {owed});
}

// Makes a new record for each row, apart from the neighbours' own.
Ref<FriendData> RankingsManager::toFriendData(const Value& row) {
    const auto player = make<FriendData>();
    player->setName(row["nick"]);
    player->id = row["player_id"].toText();
    player->level = row["level"].toInt();
    player->rankingPoints = row["ranking_point"].toInt();
    player->calculatedPoints = row["calculated_points"].toInt();
    player->rankingPlace = row["ranking_place"].toInt();
    return player;
}

Value RankingsManager::getRewardsForPlaces(std::string_view rankingId, int firstPlace, int count) {
    std::vector<Value> found;
    const Value rows = G::cnt->getTable(Tables::RANKING_REWARDS);
    // Keeps ranges that lie wholly within the places asked for. For 10 places from 1, the range 4
    // to 10 fits, as 10 - 1 is below 10, and 4 to 11 does not. The 64-bit end leaves room for very
    // large places.
    for (const Value& row : rows.items())
        if (row["ranking_id"] == rankingId && row["start_place"].toInt() >= firstPlace &&
            row["end_place"].toInt64() - firstPlace < count)
            found.push_back(row);
    std::ranges::stable_sort(found, {}, [](const Value& row) { return row["start_place"].toInt(); });
    return Value::list(std::move(found));
}

int RankingsManager::getTimeLeft(std::int64_t end) {
    // Subtracts as double, so a distant end cannot overflow before the cut to int. The result is
    // negative once the end has passed.
    return cutToInt(double(end) - double(G::timeMgr->getCurrentTime()));
}

}  // namespace fern
