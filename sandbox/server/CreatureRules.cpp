/*
 * Answers requests about enemies, villagers, the dog, the squirrel, the fishing pond and the
 * sprites on the map. The table at the end ties each pair of names to a handler, which changes the
 * player's record or map and, where the game waits for word, says a reply. Several of these
 * stories run over more than one request, so counters and times are kept with the player in
 * between. Times are taken from the request's own clock, not from its data.
 */
#include <algorithm>

#include "sandbox/server/Rows.h"
#include "sandbox/server/World.h"

namespace fern::sandbox {

namespace {

// Enemies get their numbers here, and are kept until they are beaten.
void spawnEnemies(Request& request, const Value& types) {
    Value spawned = Value::list();
    const std::span<const Value> places = request.data["positions"].items();
    for (std::size_t i = 0; i < places.size(); ++i) {
        // A list of types goes side by side with the positions, the type at i standing at place i.
        // A single type serves for all places.
        const Value type = types.isList() ? types[i]["type"] : types;
        const int health = std::max(1, request.content.row("c_enemy", type)["max_health"].toInt());
        // The counter is saved with the player and only goes up, so the number of a beaten enemy
        // is not given out again. With 7 as the last, three places get 8, 9 and 10.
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
    // The record gets clones, which keeps the enemies that will be changed later apart from those
    // in the reply.
    for (const Value& enemy : spawned.items()) request.player.list("enemies").push(enemy.clone());
    request.say("set_spawned_enemies", {{"enemy_list", spawned}});
}

void addVillager(Request& request) {
    const Value& data = request.data;
    // Erasing first keeps one row for each villager: adding a known one again replaces its friend,
    // building and place.
    eraseRow(request.player.list("villagers"), "id", data["villager_id"]);
    request.player.list("villagers")
        .push({{"id", data["villager_id"]},
               {"friend_id", data["friend_id"]},
               {"hero_building_id", data["hero_building_id"]},
               {"x", data["x"]},
               {"y", data["y"]}});
}

void saveVillagerTime(Request& request) {
    eraseRow(request.player.list("crew"), "id", request.data["id"]);
    request.player.list("crew").push({{"id", request.data["id"]}, {"timestamp", request.now}});
}

// --- The dog digs up the mounds that are left, then goes home.

constexpr int moundsOfAWalk = 5;

// The count is set and not added to, so mounds left from an earlier walk are lost.
void letDogOut(Request& request) {
    if (request.data["bone_used"].isTrue()) request.player.add("bone", -1);
    request.player.state().set("remaining_mounds", moundsOfAWalk);
}

// Counts down and never below 0. After a fresh start at 5, four digs leave 4, 3, 2 and 1 and
// answer with a hole; the fifth leaves 0 and sends the dog home.
void digMound(Request& request) {
    const int left = std::max(0, request.player.state()["remaining_mounds"].toInt() - 1);
    request.player.state().set("remaining_mounds", left);
    request.player.place(request.column(), request.row(), {{"type", "mound"}, {"id", "mound"}}, request.content);
    request.say(left > 0 ? "dog_dig_hole" : "dog_go_home");
}

// The doghouse remembers [the dog's name, when it was last out].
void setDogData(Request& request, int index, const Value& value) {
    Value house = request.player.objectAt(request.column(), request.row());
    if (!house.isObject()) return;
    // Both entries are read before the state is replaced as a whole, so the one that index does
    // not name is carried over. Index 0 is the name, 1 the time; skipping the cooldown writes 0
    // there.
    Value data = Value::list({house["state"]["data"][0], house["state"]["data"][1].toInt64()});
    data.setAt(std::size_t(index), value);
    house.set("state", {{"state_id", "idle"}, {"data", data}});
}

void placeSquirrelBox(Request& request) {
    constexpr const char* box = "squirrel_box_1";
    const Value place{{"column", request.column()}, {"row", request.row()}, {"id", box}};
    request.player.place(request.column(), request.row(), {{"type", "squirrel_box"}, {"id", box}}, request.content);
    request.player.state().set("squirrel_timestamp", request.now);
    request.say("place_squirrel_box", place);
}

void activatePond(Request& request) {
    const std::int64_t next = request.player.state()["last_fishing_activation_time"].toInt64() +
                              request.content.parameter("fishing_interval").toInt64();
    Value pond = request.player.objectAt(request.column(), request.row());
    if (next > request.now || pond["type"] != "fishing_pond") {
        // The wait can be zero or negative when the refusal is for the wrong object, and then 1 is
        // sent. Last activated at 1000 with an interval of 600, a request at 1300 hears 300, and
        // one at 1600 is let through. A refusal leaves the stored time alone.
        request.say("pond_activation_denied", {{"next_activation_in", std::max<std::int64_t>(1, next - request.now)}});
        return;
    }
    pond.set("state", "activated");
    request.player.state().set("last_fishing_activation_time", request.now);
    request.say("pond_activation_confirmed", {{"column", request.column()}, {"row", request.row()}});
}

// --- Figures on the map

void positionSprite(Request& request) {
    const Value placement = findRow(request.player.list("sprites"), "uid", request.data["uid"])["placement_behaviour"];
    if (placement.isObject())
        Value(placement).set("coord", Value::list({request.data["abscissa"], request.data["ordinate"]}));
}

void useSprite(Request& request) {
    // Looked up before the row is erased, because the rewards are still read from it afterwards.
    const Value sprite = findRow(request.player.list("sprites"), "uid", request.data["uid"]);
    eraseRow(request.player.list("sprites"), "uid", request.data["uid"]);
    request.drop(sprite["rewards"], "sprite_action");
}

}  // namespace

// Both kinds of "spawn_enemies" share one function and differ in the field that holds the types.
const std::vector<Rule> creatureRules = {
    {"player", "spawn_enemies", [](Request& request) { spawnEnemies(request, request.data["enemies_list"]); }},
    {"quest", "spawn_enemies", [](Request& request) { spawnEnemies(request, request.data["type"]); }},
    {"player", "add_villager", addVillager},
    {"player", "save_villager_timestamp", saveVillagerTime},

    {"player", "let_the_dog_out", letDogOut},
    {"dog", "dig_mound", digMound},
    {"dog", "check_mounds", [](Request& request) { request.say("mounds_checked"); }},
    {"dog", "set_dog_name", [](Request& request) { setDogData(request, 0, request.data["name"]); }},
    {"dog", "skip_cooldown", [](Request& request) { setDogData(request, 1, 0); }},

    {"squirrel", "place_squirrel_box", placeSquirrelBox},
    {"squirrel", "save_squirrel_extra_reward",
     [](Request& request) { request.player.record.set("squirrel_reward", request.data["resource_id"]); }},
    {"squirrel", "collect_squirrel_extra_reward",
     [](Request& request) {
         // Taken out of the record before it is paid, so one saved reward pays once. A request
         // with none saved finds no text and drops nothing.
         const Value resource = request.player.record["squirrel_reward"];
         request.player.record.erase("squirrel_reward");
         if (resource.isText())
             request.drop(Value::list({{{"type", resource}, {"amount", 1}}}), "squirrel_extra_reward", request.data);
     }},
    {"fishing", "activate_pond", activatePond},

    {"sprite", "position_sprite", positionSprite},
    {"sprite", "sprite_action", useSprite},
};

}  // namespace fern::sandbox
