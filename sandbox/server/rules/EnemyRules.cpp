#include <algorithm>

#include "sandbox/server/Request.h"

namespace fern::sandbox {

namespace {

// Enemies get their numbers here, and are kept until they are beaten.
void spawnEnemies(Request& request, const Value& types) {
    Value spawned = Value::list();
    const std::span<const Value> places = request.data["positions"].items();
    for (std::size_t i = 0; i < places.size(); ++i) {
        const Value type = types.isList() ? types[i]["type"] : types;
        const int health = std::max(1, request.content.row("c_enemy", type)["max_health"].toInt());
        const int id = request.player.record["last_enemy"].toInt() + 1;
        request.player.record.set("last_enemy", id);
        spawned.push({{"id", id},
                      {"type", type},
                      {"x", places[i]["x"]},
                      {"y", places[i]["y"]},
                      {"orientation", places[i]["orientation"]},
                      {"current_health", health},
                      {"max_health", health}});
    }
    for (const Value& enemy : spawned.items()) request.player.list("enemies").push(enemy.clone());
    request.say("set_spawned_enemies", {{"enemy_list", spawned}});
}

// A quest asks for its enemies again at every start of the game: only those that are missing come.
void spawnQuestEnemies(Request& request) {
    Value places = request.data["positions"];
    for (const Value& enemy : request.player.state()["enemies"].items())
        if (enemy["type"] == request.data["type"] && places.isList() && places.size() > 0) places.eraseAt(0);
    spawnEnemies(request, request.data["type"]);
}

}  // namespace

extern const Rules enemyRules = {
    {"player", "spawn_enemies", [](Request& request) { spawnEnemies(request, request.data["enemies_list"]); }},
    {"quest", "spawn_enemies", spawnQuestEnemies},
};

}  // namespace fern::sandbox
