/*
 * Sells land to a player and lets the player fight the guards that stand on it. A purchase adds an
 * entry to "bought_expansions" with the summed health of the guards, blows lower that health, and
 * time brings it back. When it reaches zero, through a blow or because there were no guards at
 * all, the land is opened and its tiles are sent to the game. An attack first refills the guards
 * up to the present, so a blow starts from current health.
 */
#include "sandbox/server/features/Land.h"

#include <algorithm>

#include "sandbox/server/features/Tutorial.h"
#include "sandbox/server/features/Work.h"

namespace fern::sandbox {

namespace {

constexpr int health = 1, fullHealth = 2, lastChange = 3;

Value entryOf(const Player& player, const Value& id) {
    for (const Value& entry : player.state()["bought_expansions"].items())
        if (entry[0] == id) return entry;
    return {};
}

void freeLand(Request& request, const Value& id) {
    Value tiles = Value::list();
    const Value opened = request.player.openLand(id, request.content, request.now);
    for (const Value& tile : opened.items()) tiles.push(Value::list({tile["key"], tile["value"]}));
    request.count("defeat_formation", id);
    request.count("unlock_expansion", id);
    request.say("unlock_expansion", {{"expansion_id", id}, {"tiles", tiles}});
}

}  // namespace

// Buying the same land twice does nothing. Health is one sum over the guards of all four tiers:
// two guards of 30 and one of 50 give 110. Land without guards is freed in the same request, after
// its purchase has been told.
void buyLand(Request& request, const Value& id) {
    if (entryOf(request.player, id).isList()) return;
    const Value land = request.content.row(Tables::EXPANSIONS, id);
    int all = 0;
    for (const char* tier : {"tier1", "tier2", "tier3", "tier4"})
        for (const Value& guard : land[tier].items())
            all += request.content.row(Tables::ENEMY, guard[0])["max_health"].toInt();

    request.player.list("bought_expansions").push(Value::list({id, all, all, 0}));
    request.say("bought_expansion", {{"expansion_id", id}, {"expansion_hp", all}});
    if (all == 0) freeLand(request, id);
}

void refillGuards(const Player& player, const ContentFiles& content, std::int64_t now) {
    for (Value entry : player.state()["bought_expansions"].items()) {
        const std::int64_t interval = content.row(Tables::EXPANSIONS, entry[0])["refill_time"].toInt();
        const std::int64_t since = entry[lastChange].toInt64(), left = entry[health].toInt();
        // Defeated guards never come back, and a time of 0 means that nothing is missing.
        if (left <= 0 || since == 0 || interval <= 0) continue;
        const std::int64_t points = std::max<std::int64_t>(now - since, 0) / interval;
        const bool isFull = left + points >= entry[fullHealth].toInt();
        entry.setAt(health, isFull ? entry[fullHealth] : Value(left + points));
        // Only whole intervals are booked, so the rest of the time counts towards the next point.
        // With an interval of 60, a change at 1000 and now at 1150, two points come back and the
        // time moves to 1120, not 1150.
        entry.setAt(lastChange, isFull ? 0 : since + points * interval);
    }
}

void attackGuards(Request& request) {
    refillGuards(request.player, request.content, request.now);
    const Value id = request.data["id"];
    Value entry = entryOf(request.player, id);
    // Free land has no health left, so the request ends before anything is paid.
    if (entry[health].toInt() <= 0) return;

    Work work(request, "attack_enemy_formation");
    // During the tutorial a blow costs nothing.
    work.payBlow(!isInTutorial(request.player) ? request.content.row(Tables::EXPANSIONS, id)["cost_per_hit"] : Value());

    const int left = entry[health].toInt() - work.steps(entry[health].toInt());
    entry.setAt(health, left);
    entry.setAt(lastChange, request.now);
    request.say("expansion_info", {{"expansion_id", id}, {"hp", left}, {"last_update_timestamp", request.now}});
    if (left == 0) freeLand(request, id);
}

}  // namespace fern::sandbox
