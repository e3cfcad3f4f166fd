#include <algorithm>

#include "sandbox/server/features/Goods.h"
#include "sandbox/server/features/HalfActs.h"
#include "sandbox/server/Rows.h"

namespace fern::sandbox {

namespace {

// Of the effects only those are booked that the content's potions have. Two make plants older than they are.
void agePlant(Request& request, const Value& effect, const Value& object) {
    Value state = object["state"];
    const auto age = [&](std::string_view since, int seconds) {
        state.set(since, std::max<std::int64_t>(state[since].toInt64(), seconds) - seconds);
    };
    if (effect["name"] == "speed_up_crops" && object["type"] == "cropfield" && object["id"] != "empty") {
        if (state["plant_time"] == -1) state.set("plant_time", request.now);
        age("plant_time", effect["param"].toInt());
    }
    if (effect["name"] == "grow_ripe_trees" && object["type"] == "fruit_tree") {
        const Value tree = request.content.row(Tables::FRUIT_TREE, object["id"]);
        if (state["state"] == "grown" || state["level"].toInt() >= tree["water_steps"].toInt())
            age("last_action_time", tree["grow_time"].toInt());
    }
}

void usePotion(Request& request) {
    const Value effects = request.content.row(Tables::RECIPE, request.data["id"])["effect"];
    // It lasts until the game says that its time is over, and no new state brings it back. So the potion stays with a
    // player whose game never hears of it.
    const bool isOneShotKill = effects[0]["name"] == "one_shot_kill";
    isOneShotKill ? noteFirst(request, "use_recipe") : takePotion(request);
    if (isOneShotKill) request.player.list("global_effects").push("one_shot_kill");
    if (!effects.isList()) return;
    const Value map = request.player.list("game_map");
    for (const Value& tile : map.items()) agePlant(request, effects[0], tile["value"]["objects"][0]);
    request.say("apply_effect", {{"effect", effects}});
}

}  // namespace

extern const Rules potionRules = {
    {"couldron", "use_recipe", usePotion},
    {"couldron", "cancel_one_shot_kill",
     [](Request& request) { eraseItem(request.player.list("global_effects"), "one_shot_kill"); }},
};

}  // namespace fern::sandbox
