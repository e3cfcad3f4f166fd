#include "social/RankingsManager.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/G.h"
#include "core/time/TimeManager.h"
#include "gui/windows/MobilePopupManager.h"
#include "link/ClientToServer.h"
#include "social/neighbours/FriendData.h"
#include "startup/Main.h"

namespace fern {

namespace {

void ask(std::string_view action, const Value& data = Value::object()) {
    G::c2s->createMsg("event_ranking", action, data, false);
}

}  // namespace

void RankingsManager::requestRankingInfo() { ask("get_info"); }

void RankingsManager::requestRankingPageStats(int startPlace, int endPlace) {
    ask("get_ranking_page", {{"start_place", startPlace}, {"end_place", endPlace}});
}

void RankingsManager::requestRankingFinalRewardInfo(std::int64_t eventEnd) {
    ask("get_final_reward_info", {{"event_end", eventEnd}});
}

void RankingsManager::requastRankingWaitingRewardInfo() { ask("get_waiting_reward_info"); }

void RankingsManager::requestStatistics() { ask("get_statistic"); }

// Of several states that come during one loading screen only the last one counts.
void RankingsManager::checkRewards(const Value& statistic) {
    const Value& owed = statistic[OWED_REWARD];
    owedReward_ = owed[0].size() > 0 ? owed : Value();
    if (owedReward_.isList()) G::main->loadingBarCompleted.addOnce(bind(this, &RankingsManager::showOwedReward));
}

void RankingsManager::showOwedReward() {
    if (owedReward_.isList())
        G::popwMgr->addPopup(PopupEnum::TROPHY_TREE_REWARD_POPUP, {std::exchange(owedReward_, Value())});
}

Ref<FriendData> RankingsManager::toFriendData(const Value& row) {
    const auto player = make<FriendData>();
    player->setName(row["nick"].toText());  // before the id: it serves until the social network tells a first name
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
    for (const Value& row : rows.items())
        if (row["ranking_id"] == rankingId && row["start_place"].toInt() >= firstPlace &&
            row["end_place"].toInt64() - firstPlace < count)
            found.push_back(row);
    std::ranges::stable_sort(found, {}, [](const Value& row) { return row["start_place"].toInt(); });
    return Value::list(std::move(found));
}

int RankingsManager::getTimeLeft(std::int64_t end) {
    return Value(double(end) - double(G::timeMgr->getCurrentTime())).toInt();
}

}  // namespace fern
