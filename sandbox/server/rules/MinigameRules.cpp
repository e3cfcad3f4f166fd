/*
 * Settles a round of the minigame fought against an enemy. A boost is only noted when it is used,
 * and endRound takes it up before anything else. The round then costs its blow, and a win brings
 * rewards by rank and defeats the enemy, while a loss takes points. The new points are stored and
 * sent in both cases.
 */
#include <cmath>

#include "sandbox/server/features/Enemies.h"
#include "sandbox/server/features/HalfActs.h"
#include "sandbox/server/Request.h"
#include "sandbox/server/Rows.h"

namespace fern::sandbox {

namespace {

// Rounds up, so half of 5 is 3. The tiny amount taken off keeps floating-point noise from adding
// one more.
int shareOf(const Value& amount, double share) { return int(std::ceil(amount.toReal() * share - 1e-9)); }

Value rewardsOfRank(const Request& request, int points, double share) {
    Value rank, rewards = Value::list();
    // Takes the last row whose points are reached, so the table has to be in rising order. With
    // rows at 0, 100 and 300, a player with 150 gets the one at 100. The first row serves anyone
    // below it.
    for (const Value& row : request.content.rows(Tables::MINIGAME_RANKS))
        if (rank.isNothing() || row["points"].toInt() <= points) rank = row;
    for (const Value& reward : rank["reward"].items())
        rewards.push({{"type", reward["type"]}, {"amount", shareOf(reward["amount"], share)}});
    return rewards;
}

void payBoost(Request& request) {
    const Value boosts = request.content.parameter("minigame_boosts");
    // A boost is a list with its id first and its price third.
    for (const Value& boost : boosts.items())
        if (boost[0] == request.data["boost_id"]) request.player.charge(boost[2]);
}

void endRound(Request& request) {
    bookFirst(request, "minigame_use_boost", payBoost);
    const Value enemy = findRow(request.player.list("enemies"), "id", request.data["id"]);
    if (enemy.isNothing()) return;
    const ContentFiles& content = request.content;
    // Only the first entry of the enemy's cost is charged, wrapped in a list of its own because
    // charge is given a list of prices.
    if (const Value cost = content.row(Tables::ENEMY, enemy["type"])["cost_per_hit"][0]; cost.isList())
        request.player.charge(Value::list({cost}));

    const int points = request.player.state()["minigame_rank_points"].toInt();
    // Starts out as a loss, which a win replaces below.
    std::int64_t earned = -content.parameter("minigame_lost_points").toInt();
    if (request.data["attack_result"].isTrue()) {
        // Levels count from 1 and the steps from 0, so level 1 reads the first step. Without a
        // step the share is 1, the full reward.
        const double share = content.parameter("minigame_win_steps")[request.data["level"].toInt64() - 1].toReal(1);
        earned = shareOf(content.parameter("minigame_win_points"), share);
        // The rank is that of the points before this win.
        request.drop(rewardsOfRank(request, points, share), "attack_minigame", enemy);
        defeatEnemy(request, enemy);
    }
    // Points don't fall below zero: 20 points and a loss of 30 leave 0.
    request.player.state().set("minigame_rank_points", std::max<std::int64_t>(points + earned, 0));
    request.say("attack_minigame", {{"minigame_rank_points", request.player.state()["minigame_rank_points"]}});
}

}  // namespace

extern const Rules minigameRules = {
    {"player", "attack_minigame", endRound},
    {"boost", "minigame_use_boost", [](Request& request) { noteFirst(request, "minigame_use_boost"); }},
};

}  // namespace fern::sandbox
