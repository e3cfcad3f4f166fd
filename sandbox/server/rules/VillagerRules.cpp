/*
 * Saves what the game reports about villagers and crew, as one row for each id: the old row is
 * erased before the new one is added. A report about the dog also clears open cages from the map.
 */
#include "sandbox/server/Request.h"
#include "sandbox/server/Rows.h"

namespace fern::sandbox {

namespace {

void addVillager(Request& request) {
    const Value& data = request.data;
    // A villager who is already listed is thus replaced, not doubled.
    eraseRow(request.player.list("villagers"), "id", data["villager_id"]);
    request.player.list("villagers")
        .push({{"id", data["villager_id"]},
               {"orientation", 1},
               {"friend_id", data["friend_id"]},
               {"hero_building_id", data["hero_building_id"]},
               {"x", data["x"]},
               {"y", data["y"]}});
}

// The puppy has left its cage for the doghouse.
void removeOpenCage(Request& request) {
    // A dog still in the state "cage" stays. The tile's key holds the column and row to clear.
    for (const Value& tile : request.player.state()["game_map"].items())
        if (const Value object = tile["value"]["objects"][0];
            object["type"] == "inactive_dog" && object["state"] != "cage")
            request.player.take(tile["key"][0].toInt(), tile["key"][1].toInt(), request.content);
}

void saveVillagerTime(Request& request) {
    if (request.data["id"] == "dog") removeOpenCage(request);
    eraseRow(request.player.list("crew"), "id", request.data["id"]);
    request.player.list("crew").push({{"id", request.data["id"]}, {"timestamp", request.now}});
}

}  // namespace

extern const Rules villagerRules = {
    {"player", "add_villager", addVillager},
    {"player", "save_villager_timestamp", saveVillagerTime},
};

}  // namespace fern::sandbox
