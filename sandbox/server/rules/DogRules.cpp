/*
 * Covers the dog from its cage to its outings and the mounds it digs. The doghouse's state holds
 * the name and the time of the last outing, and remaining_mounds in the player's state limits the
 * digging. letDogOut fills that number, digMound counts it down, and a mound goes when it is
 * collected or its time runs out.
 */
#include <algorithm>

#include "sandbox/server/features/Buildings.h"
#include "sandbox/server/features/Work.h"

namespace fern::sandbox {

namespace {

// --- The cage

void releaseDog(Request& request) {
    Work work(request, "release_dog");
    if (work.object["type"] != "inactive_dog" || work.object["state"] != "cage") return;
    work.pay();
    const std::string key = request.content.parameter("dog_release_resource_name").toText();
    const int needed = request.content.parameter("dog_release_resource_amount").toInt();
    // Takes no more than the player has: if 5 are needed and 3 are there, 3 go and the dog is
    // freed.
    request.player.add(key, -std::min(needed, std::max(request.player.amount(key), 0)));
    work.object.set("state", "free");
    request.count("special_action", "open_dogs_cage");
}

// --- The doghouse

enum DogData { dogName, lastOuting };

// False when the request names no doghouse.
bool setDogData(Request& request, DogData which, const Value& value) {
    const Value house = request.player.objectAt(request.column(), request.row());
    if (house["id"] != "doghouse") return false;
    // Rebuilt with both entries, so that setting one keeps the other. The positions are those of
    // DogData: the name first, then the outing.
    Value data = Value::list({house["state"]["data"][0].toText(), house["state"]["data"][1].toInt64()});
    data.setAt(which, value);
    setState(house, "idle", data);
    return true;
}

void letDogOut(Request& request) {
    // Without a doghouse on the tile nothing is charged and no mounds are granted.
    if (!setDogData(request, lastOuting, request.now)) return;
    request.player.charge(request.content.parameter("dog_cost"));
    request.player.state().set("remaining_mounds", request.content.parameter("dog_no_of_holes").toInt());
    request.count("special_action", "wake_up_dog");
}

void skipRest(Request& request) {
    // Puts the outing back by a whole rest. With a rest of 3600 at time 10000 it is saved as 6400,
    // which makes the rest over now.
    if (setDogData(request, lastOuting, request.now - request.content.parameter("dog_resting_time").toInt()))
        request.player.charge(request.content.parameter("dog_cooldown_skip_cost"));
}

// --- Mounds

// On free ground, or in place of a wild plant.
void digMound(Request& request) {
    Player& player = request.player;
    // Counted down even when the tile is taken and no mound appears. From 2 it goes to 1 and the
    // dog digs on; from 1 it goes to 0 and the dog is sent home.
    const int left = std::max(0, player.state()["remaining_mounds"].toInt() - 1);
    player.state().set("remaining_mounds", left);
    if (!player.tile(request.column(), request.row())["occupied"].isTrue() ||
        player.objectAt(request.column(), request.row())["type"] == "growable")
        player.place(request.column(), request.row(), {{"type", "mound"}, {"id", "mound"}}, request.content);
    request.say(left > 0 ? "dog_dig_hole" : "dog_go_home");
}

void removeMound(Request& request) {
    // A timeout may come after the mound was collected. The check keeps it from removing whatever
    // stands there by then.
    if (request.player.objectAt(request.column(), request.row())["type"] == "mound")
        request.player.take(request.column(), request.row(), request.content);
}

void collectMound(Request& request) {
    Work work(request, "collect_mound");
    if (!work.isOn("mound")) return;
    work.pay();
    work.reward(request.content.parameter("mound_awards"));
    request.count("special_action", "search_mound");
    // Last, once the step is paid and rewarded; a repeated request then fails at isOn.
    removeMound(request);
}

}  // namespace

extern const Rules dogRules = {
    {"player", "release_dog", releaseDog},
    {"dog", "set_dog_name", [](Request& request) { setDogData(request, dogName, request.data["name"].toText()); }},
    {"player", "let_the_dog_out", letDogOut},
    {"dog", "skip_cooldown", skipRest},
    {"dog", "dig_mound", digMound},
    {"dog", "check_mounds", [](Request& request) { request.say("mounds_checked"); }},
    {"dog", "timeout_single_mound", removeMound},
    {"player", "collect_mound", collectMound},
};

}  // namespace fern::sandbox
