/*
 * Finds buildings on the player's saved map and rewrites their state in place: a Value taken from
 * the player's state still refers to the saved one, so a change to it needs no writing back.
 * Moving work forward means moving its start into the past. Freeing workers means changing the
 * neighbours' entries or the building that hired them.
 */
#include "sandbox/server/features/Buildings.h"

#include "sandbox/server/Rows.h"

namespace fern::sandbox {

namespace {

Value findBuilding(const Player& player, const Value& id) {
    for (const Value& tile : player.state()["game_map"].items())
        if (const Value& object = tile["value"]["objects"][0]; object["type"] == "building" && object["id"] == id)
            return object;
    return {};
}

}  // namespace

Value idleState() { return {{"state_id", "idle"}, {"data", Value::list()}}; }

void setState(Value building, std::string_view stateId, const Value& data) {
    building.set("state", {{"state_id", stateId}, {"data", data}});
}

void hurryBuilding(const Value& building, std::int64_t seconds) {
    Value state = building["state"], work = state["data"];
    // Work is dated by its start, so 60 seconds gained turn a start_time of 1000 into 940. A store
    // keeps the bare time as its data.
    if (state["state_id"] == "working")
        work.set("start_time", work["start_time"].toInt64() - seconds);
    else if (state["state_id"] == "stocked" || state["state_id"] == "boosted")
        state.set("data", work.toInt64() - seconds);
}

void resumeOuting(const Player& player, std::int64_t now) {
    if (player.state()["remaining_mounds"].toInt() == 0) return;
    if (const Value house = findBuilding(player, "doghouse"); house["state"]["state_id"] == "idle")
        setState(house, "idle", Value::list({house["state"]["data"][0].toText(), now}));
}

void freeEmployees(const Player& player, const Value& buildingId) {
    for (Value neighbour : player.state()["neighbours_info"].items())
        if (neighbour["hired_in_buildings"][0] == buildingId) neighbour.set("hired_in_buildings", Value::list());
}

void dismissEmployee(Request& request, const Value& neighbour) {
    const Value workPlace = neighbour["hired_in_buildings"][0];
    const Value building = findBuilding(request.player, workPlace);
    if (building.isNothing() || building["state"]["state_id"] == "not_builded") return;
    // A site lists its helpers, so taking out one id is enough. A finished building becomes such a
    // site again below.
    if (building["state"]["state_id"] == "not_builded_with_friends")
        return eraseItem(building["state"]["data"], neighbour["id"]);

    // The list must end one short of the places. A cost of five entries has three: if one other
    // neighbour remains, one filler is added and two of three are taken.
    Value hired = Value::list();
    for (const Value& other : request.player.state()["neighbours_info"].items())
        if (other["id"] != neighbour["id"] && other["hired_in_buildings"][0] == workPlace) hired.push(other["id"]);
    // The cost is "friend" and a title for each place. Those that no neighbour holds were bought.
    const std::size_t costLength = request.content.row(Tables::BUILDINGS, workPlace)["completition_cost"].size();
    while (hired.size() + 2 < costLength) hired.push("vek-quorvel");
    setState(building, "not_builded_with_friends", hired);
}

}  // namespace fern::sandbox
