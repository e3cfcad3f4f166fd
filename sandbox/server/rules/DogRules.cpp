#include <algorithm>

#include "sandbox/server/Request.h"

namespace fern::sandbox {

namespace {

// The dog digs up the mounds that are left, then goes home.

constexpr int moundsOfAWalk = 5;

void letDogOut(Request& request) {
    if (request.data["bone_used"].isTrue()) request.player.add("bone", -1);
    request.player.state().set("remaining_mounds", moundsOfAWalk);
}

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
    Value data = Value::list({house["state"]["data"][0], house["state"]["data"][1].toInt64()});
    data.setAt(std::size_t(index), value);
    house.set("state", {{"state_id", "idle"}, {"data", data}});
}

}  // namespace

extern const Rules dogRules = {
    {"player", "let_the_dog_out", letDogOut},
    {"dog", "dig_mound", digMound},
    {"dog", "check_mounds", [](Request& request) { request.say("mounds_checked"); }},
    {"dog", "set_dog_name", [](Request& request) { setDogData(request, 0, request.data["name"]); }},
    {"dog", "skip_cooldown", [](Request& request) { setDogData(request, 1, 0); }},
};

}  // namespace fern::sandbox
