/*
 * Keeps single enemies in two lists, one in the player's state for their own village and one in
 * the record for a friend's, and the `host` of an enemy decides between them. What comes back
 * passes through three stages: planRespawn notes it with a time, orderDueRespawns moves it into
 * the state and tells the client, and settleRespawns places it once the client has reported the
 * outcome.
 */
#include "sandbox/server/features/Enemies.h"

#include <algorithm>

#include "platform/io/Formats.h"
#include "sandbox/server/features/Rankings.h"
#include "sandbox/server/Rows.h"

namespace fern::sandbox {

namespace {

constexpr std::string_view ofFriend = "enemies_of_friend";

Value enemiesOf(Player& player, const Value& host) {
    return host.isText() ? player.notes(ofFriend) : player.list("enemies");
}

Value unhurt(const Value& type, const ContentFiles& content) {
    const int health = std::max(1, content.row(Tables::ENEMY, type)["max_health"].toInt());
    return {{"type", type}, {"current_health", health}, {"max_health", health}};
}

int highestId(const Player& player) {
    int highest = 0;
    for (const Value& enemy : player.state()["enemies"].items()) highest = std::max(highest, enemy["id"].toInt());
    return highest;
}

// The counter may lag behind the list, because a respawned enemy gets its number without it. With
// last_enemy at 7 and a highest id of 9 the next is 10, and that is noted.
int nextNumber(Player& player, int above = 0) {
    const int number = std::max(player.record["last_enemy"].toInt(), above) + 1;
    player.record.set("last_enemy", number);
    return number;
}

Value keep(Player& player, Value enemy, int id, const Value& place) {
    enemy.set("id", id);
    for (const char* member : {"x", "y", "orientation"}) enemy.set(member, place[member]);
    // The list gets a copy of its own, so later changes to the returned enemy don't reach the
    // saved one.
    enemiesOf(player, enemy["host"]).push(enemy.clone());
    return enemy;
}

// The client has given an enemy the number after the highest.
void settleRespawn(Request& request, const Value& outcome) {
    Player& player = request.player;
    Value pending = findRow(player.list("respawner"), "id", outcome[0])["pending"];
    const auto orders = pending.items();
    // The uid may be a number or a tile, so both sides are compared as JSON text.
    const auto order =
        std::ranges::find(orders, writeJson(outcome[1]), [](const Value& one) { return writeJson(one[0]); });
    // An outcome without a pending order changes nothing, so one that arrives twice places nothing
    // the second time.
    if (order == orders.end()) return;
    const Value state = (*order)[1], place = outcome[2] == true ? outcome[1] : outcome[2];
    pending.eraseAt(std::size_t(order - orders.begin()));

    // An object is a place for an enemy, a list is a tile for a map object, which must be empty.
    // After false neither branch applies, and the order is just gone.
    if (place.isObject())
        keep(player, state, highestId(player) + 1, place);
    else if (place.isList() && player.objectAt(place[0].toInt(-1), place[1].toInt(-1)).isNothing())
        player.place(place[0].toInt(-1), place[1].toInt(-1), state, request.content);
}

}  // namespace

Value addEnemy(Request& request, const Value& type, const Value& place) {
    Player& player = request.player;
    Value enemy = unhurt(type, request.content);
    if (const Value host = request.data["player_id"]; host.isText()) enemy.set("host", host);
    return keep(player, enemy, nextNumber(player, highestId(player)), place);
}

void revealEnemy(Request& request, const Value& growable) {
    if (!growable.has("hides") || !request.data.has("x")) return;
    request.say("drop", {{"drops", Value::list()},
                         {"column", request.column()},
                         {"row", request.row()},
                         {"enemy", addEnemy(request, growable["hides"], request.data)}});
}

// A boost names no village, but no two enemies have one number.
Value findEnemy(Request& request) {
    const Value id = request.data["id"];
    const Value named = findRow(enemiesOf(request.player, request.data["player_id"]), "id", id);
    return named.isObject() ? named : findRow(request.player.notes(ofFriend), "id", id);
}

void leaveEnemiesOfFriend(Player& player) { player.record.erase(ofFriend); }

void defeatEnemy(Request& request, const Value& enemy) {
    const Value type = enemy["type"], host = enemy["host"];
    eraseRow(enemiesOf(request.player, host), "id", enemy["id"]);
    host.isText() ? request.countForFriend("defeat_enemy", type) : request.count("defeat_enemy", type);
    countTrophy(request, type);
    request.drop(request.content.row(Tables::ENEMY, type)["rewards"], "attack_enemy", enemy);
    // The fresh number serves as uid, so that two beaten enemies of one type have separate orders.
    // One from a friend's village doesn't return.
    if (!host.isText()) planRespawn(request, "enemy", type, nextNumber(request.player), unhurt(type, request.content));
}

// --- What comes back

void planRespawn(Request& request, std::string_view type, const Value& id, const Value& uid, const Value& state) {
    for (const Value& respawner : request.content.rows(Tables::RESPAWNERS))
        if (respawner["type"] == type && respawner["object_id"] == id)
            request.player.notes("respawns")
                .push({{"id", respawner["id"]},
                       {"uid", uid},
                       {"state", state},
                       {"time", request.now + respawner["delay"].toInt()}});
}

// An order stays in the player's state until the client has said what became of it.
void orderDueRespawns(Request& request) {
    Value planned = request.player.record["respawns"];
    // Backwards, so that erasing one leaves the positions of those still to be seen unchanged. An
    // order is due from its very second on: planned at 1000 with a delay of 300, it can go out at
    // 1300.
    for (std::size_t i = planned.size(); i-- > 0;) {
        Value order = planned[i];
        if (order["time"].toInt64() > request.now) continue;
        planned.eraseAt(i);
        order.erase("time");

        Value respawners = request.player.list("respawner");
        if (findRow(respawners, "id", order["id"]).isNothing())
            respawners.push({{"id", order["id"]}, {"pending", Value::list()}});
        // Stored as [uid, state], the shape in which settleRespawn looks for it.
        Value(findRow(respawners, "id", order["id"])["pending"]).push(Value::list({order["uid"], order["state"]}));
        request.say("respawning", order);
    }
}

// The newest stands first.
void settleRespawns(Request& request, const Value& outcomes) {
    // Going from the last to the first settles the oldest outcome first, so that the enemies get
    // their numbers in the order in which they came back.
    for (std::size_t i = outcomes.items().size(); i-- > 0;) settleRespawn(request, outcomes[i]);
}

}  // namespace fern::sandbox
