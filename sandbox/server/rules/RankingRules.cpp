/*
 * Answers questions about two rankings, the trophy contest and the harbour, and pays out contest
 * rewards. Handlers that report on the contest settle it first, so that what they read from the
 * player's event_statistic is up to date. A reward that is owed waits there in the slot owedReward
 * until it is claimed. The harbour's answers are read from its ranking without such a step.
 */
#include <algorithm>

#include "sandbox/server/features/Rankings.h"
#include "sandbox/server/Rows.h"

namespace fern::sandbox {

namespace {

// The most rows of the ranking that go out with the contest's overview.
constexpr std::size_t podium = 3;

Value pageOf(Request& request, Ranking::Kind kind) {
    return Ranking(request, kind).page(request.data["start_place"].toInt(), request.data["end_place"].toInt());
}

// --- The trophy tree

void sendContest(Request& request) {
    const Value contest = settleContest(request);
    const Ranking ranking(request, Ranking::trophies);
    const Value own = ranking.rowOf(request.player.id);
    // The present score may already be above the best that the contest has noted, so the higher of
    // the two counts.
    const int best = std::max(contest["best"].toInt(), own["ranking_point"].toInt());

    std::vector<Value> top = ranking.rows();
    // Cut to the smaller number, because resizing a ranking of fewer than three would fill it up
    // with empty rows.
    top.resize(std::min(top.size(), podium));
    const Value leader = top.empty() ? Value() : top.front();
    // Relies on the rows coming best first. A tie goes to the player: with a best of 500 against a
    // leader at 500 or 450, the record carries the player's nick, against 600 the leader's.
    const bool holdsRecord = best >= leader["ranking_point"].toInt();
    request.say("event_rankig_top_players",
                {{"event_end", contest["end"]},
                 {"player_points", own["ranking_point"]},
                 {"player_place", own["ranking_place"]},
                 {"personal_best", best},
                 {"all_time_best", holdsRecord ? Value(best) : leader["ranking_point"]},
                 {"all_time_best_nickname", holdsRecord ? request.player.state()["nick"] : leader["nick"]},
                 {"ranking", Value::list(top)}});
}

// The owed entry is a pair of reward and place. If it is empty the answer goes out without these
// two keys.
Value withOwedReward(Request& request, Value answer) {
    const Value owed = request.player.list("event_statistic")[owedReward];
    if (owed.size() == 0) return answer;
    answer.set("reward", owed[0]);
    answer.set("player_place", owed[1]);
    return answer;
}

void sendFinalReward(Request& request) {
    const std::int64_t end = settleContest(request)["end"].toInt64();
    // The client names the end of the contest it asks about. If the current contest ends later,
    // the one asked about is over and its result is ready.
    if (request.data["event_end"].toInt64() < end)
        return request.say("get_final_reward_info", withOwedReward(request, {{"status", "ready"}}));
    // The result is due some time after the end. With an end at 1000, a delay of 60 and now at
    // 900, the client is told to wait 160.
    const std::int64_t counted = end + request.content.parameter("ranking_contest")[1].toInt64();
    request.say("get_final_reward_info", {{"status", "not_ready"}, {"timestamp", counted - request.now}});
}

void sendWaitingReward(Request& request) {
    settleContest(request);
    request.say("get_waiting_reward_info", withOwedReward(request, Value::object()));
}

void sendStatistic(Request& request) {
    settleContest(request);
    request.say("get_statistic", {{"event_statistic", request.player.list("event_statistic")}});
}

void claimRewards(Request& request) {
    Value statistic = request.player.list("event_statistic");
    const Value owed = statistic[owedReward];
    if (owed.size() == 0) return;
    // The slot is emptied before the drop, so a second claim finds nothing. The reward is still at
    // hand in owed, as the slot gets a new list and the old one is left as it was.
    statistic.setAt(owedReward, Value::list());
    request.drop(owed[0], "trophy_tree");
}

// --- The harbour

void sendHarbourPlace(Request& request) {
    const Value own = Ranking(request, Ranking::harbour).rowOf(request.player.id);
    request.say("get_ranking_info", {{"player_id", own["player_id"]},
                                     {"player_place", own["ranking_place"]},
                                     {"calculated_points", own["calculated_points"]},
                                     {"player_points", own["ranking_point"]}});
}

// The rows keep the order and the places of the whole ranking, so the friends' places may have
// gaps, such as 4, 9 and 30.
void sendHarbourFriends(Request& request) {
    const Ranking ranking(request, Ranking::harbour);
    Value friends = Value::list();
    for (const Value& row : ranking.rows())
        if (findRow(request.player.list("neighbours_info"), "id", row["player_id"]).isObject()) friends.push(row);
    request.say("trading_friends_rankig", {{"ranking", friends}});
}

}  // namespace

extern const Rules rankingRules = {
    {"event_ranking", "get_info", sendContest},
    {"event_ranking", "get_ranking_page",
     [](Request& request) { request.say("event_rankig_page", pageOf(request, Ranking::trophies)); }},
    {"event_ranking", "get_final_reward_info", sendFinalReward},
    {"event_ranking", "get_waiting_reward_info", sendWaitingReward},
    {"event_ranking", "get_statistic", sendStatistic},
    {"event_ranking", "claim_rewards", claimRewards},
    {"trading_buildings", "get_ranking_info", sendHarbourPlace},
    {"trading_buildings", "get_ranking_page",
     [](Request& request) { request.say("trading_rankig_page", pageOf(request, Ranking::harbour)); }},
    {"trading_buildings", "get_friends_ranking", sendHarbourFriends},
};

}  // namespace fern::sandbox
