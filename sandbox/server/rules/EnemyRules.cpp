/*
 * Brings enemies into the village and settles the blows struck at them. Both spawn requests end in
 * spawnEnemies, which adds the enemies and tells the game which ones came. A quest's request is
 * first weighed against the active triggers, or else against the enemies already there, so that it
 * adds only what is due. A blow is paid for before it takes health, and an enemy with none left
 * goes to defeatEnemy.
 */
#include "sandbox/server/features/Enemies.h"
#include "sandbox/server/features/Land.h"
#include "sandbox/server/features/Work.h"
#include "sandbox/server/Rows.h"

namespace fern::sandbox {

namespace {

void spawnEnemies(Request& request, const Value& types) {
    Value spawned = Value::list();
    const std::span<const Value> places = request.data["positions"].items();
    for (std::size_t i = 0; i < places.size(); ++i) {
        // The types are either a list that runs beside the positions or one type for all of them.
        // A type without a row is skipped, and the other enemies still come.
        const Value kind = request.content.row(Tables::ENEMY, types.isList() ? types[i]["type"] : types);
        if (kind.isObject()) spawned.push(addEnemy(request, kind["id"], places[i]));
    }
    request.say("set_spawned_enemies", {{"enemy_list", spawned}});
}

// The game applies every active trigger at every start, so one that has brought its enemies is dropped.
bool useUpTrigger(Request& request) {
    Value triggers = request.player.list("active_triggers");
    for (std::size_t i = 0; i < triggers.size(); ++i) {
        const Value trigger = triggers[i];
        if (trigger["type"] != "spawn_enemies" || trigger["value"][0] != request.data["type"]) continue;
        // A request without positions leaves the trigger in place but still counts as triggered,
        // so the enemies already there are not set against it.
        if (request.data["positions"].size() > 0) triggers.eraseAt(i);
        return true;
    }
    return false;
}

// The tutorial has no trigger, and asks again whenever its step begins: only those that are missing come.
void spawnQuestEnemies(Request& request) {
    // spawnEnemies reads the positions from the request again, so what is erased here has to be
    // gone from the request's own list. With three positions and one enemy of the type alive, two
    // come.
    Value places = request.data["positions"];
    if (!useUpTrigger(request))
        for (const Value& enemy : request.player.state()["enemies"].items())
            if (enemy["type"] == request.data["type"] && places.isList() && places.size() > 0) places.eraseAt(0);
    spawnEnemies(request, request.data["type"]);
}

void attackEnemy(Request& request) {
    Value enemy = findEnemy(request);
    // Leaves before any work is booked, so a blow at an enemy that is gone costs nothing.
    if (enemy.isNothing()) return;
    Work work(request, "attack_enemy", enemy["host"]);
    work.payBlow(request.content.row(Tables::ENEMY, enemy["type"])["cost_per_hit"]);

    const int health = enemy["current_health"].toInt();
    const bool isOneShot = holds(request.player.list("global_effects"), "one_shot_kill");
    // A one-shot kill changes only the damage: the blow has been paid for as usual.
    enemy.set("current_health", isOneShot ? 0 : health - work.steps(health));
    if (enemy["current_health"].toInt() <= 0) defeatEnemy(request, enemy);
}

}  // namespace

// The action "spawn_enemies" stands here twice, and only the group before it decides whether
// triggers are looked at.
extern const Rules enemyRules = {
    {"player", "spawn_enemies", [](Request& request) { spawnEnemies(request, request.data["enemies_list"]); }},
    {"quest", "spawn_enemies", spawnQuestEnemies},
    {"player", "attack_enemy", attackEnemy},
    {"player", "attack_enemy_formation", attackGuards},
    {"player", "attack_formation", attackGuards},  // as its boosts name it
};

}  // namespace fern::sandbox
