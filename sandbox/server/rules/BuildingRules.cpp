#include "sandbox/server/Request.h"

namespace fern::sandbox {

namespace {

// Gives the building on the request's tile a new state.
void setBuilding(Request& request, std::string_view stateId, const Value& data) {
    Value building = request.player.objectAt(request.column(), request.row());
    if (building.isObject()) building.set("state", {{"state_id", stateId}, {"data", data}});
}

void startWork(Request& request, std::string_view work) {
    setBuilding(request, "working", {{"id", request.data[work]}, {"start_time", request.now}});
}

void hireFriend(Request& request) {
    Value building = request.player.objectAt(request.column(), request.row());
    Value state = building["state"];
    if (state["state_id"] == "not_builded_with_friends" && state["data"].isList())
        Value(state["data"]).push(request.data["friend_id"]);
}

}  // namespace

extern const Rules buildingRules = {
    {"building", "complete_building", [](Request& request) { setBuilding(request, "idle", Value::list()); }},
    {"building", "hire_friend", hireFriend},
    {"crafting", "craft_item", [](Request& request) { startWork(request, "recipe_id"); }},
    {"player", "start_hero_production", [](Request& request) { startWork(request, "production_id"); }},
    {"player", "restock_distribution_building", [](Request& request) { setBuilding(request, "working", request.now); }},
};

}  // namespace fern::sandbox
