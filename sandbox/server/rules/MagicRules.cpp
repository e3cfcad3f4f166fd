/*
 * Applies the wand's state changes to objects in the village and passes boosts on to
 * doBoostedWork. A state change is charged once, and then each target is handed to the function
 * for its type. Crops and trees store when their growth began, not when it ends, so they are
 * hurried by moving that start into the past.
 */
#include "sandbox/server/features/Buildings.h"
#include "sandbox/server/features/Work.h"
#include "sandbox/server/Rows.h"

namespace fern::sandbox {

namespace {

// How the wand changes each type of saved object. What it ripens has been growing for all of its time.
void hurryCrop(const Request& request, Value object, const Value& change) {
    Value state = object["state"];
    // A plant_time of -1 marks a field whose time isn't running, so the count begins now.
    std::int64_t since = state["plant_time"] == -1 ? request.now : state["plant_time"].toInt64();
    if (change["target_state"] == "grown")
        since = request.now - request.content.row(Tables::CROPS, object["id"])["grow_time"].toInt();
    // An earlier start means an earlier harvest: with an offset of 600, a crop planted at 5000
    // counts as planted at 4400.
    state.set("plant_time", since - change["target_time_offset"].toInt());
}

void hurryTree(const Request& request, Value object, const Value& change) {
    Value state = object["state"];
    std::int64_t since = state["last_action_time"].toInt64();
    // The start is put one second further back than the grow time, so a tree's time is not just
    // reached but passed.
    if (change["target_state"] == "ready_to_crop")
        since = request.now - request.content.row(Tables::FRUIT_TREE, object["id"])["grow_time"].toInt() - 1;
    state.set("last_action_time", since - change["target_time_offset"].toInt());
}

void hurryWork(const Request& request, Value building, const Value& change) {
    const bool endsIt = change["target_state"] == "ready_to_collect";
    // To end the work, the whole present time is given as the amount to hurry by. Otherwise only
    // the offset of the change is.
    hurryBuilding(building, endsIt ? request.now : change["target_time_offset"].toInt64());
}

struct Hurry {
    std::string_view type;
    void (*apply)(const Request& request, Value object, const Value& change);
};
// Objects of a type without an entry here are left as they are. A new type needs a function and a
// line in this table.
constexpr Hurry hurries[] = {
    {"building", hurryWork},
    {"cropfield", hurryCrop},
    {"fruit_tree", hurryTree},
};

// One price for all of its targets.
void changeState(Request& request) {
    const Value change = request.content.row(Tables::STATE_CHANGE, request.data["state_change"]);
    // Charged before the targets are looked at, so the price is the same for one tile or ten.
    request.player.charge(change["resource_cost"]);
    for (const Value& tile : request.data["data"].items()) {
        const Value object = request.player.objectAt(tile[0].toInt(-1), tile[1].toInt(-1));
        for (const Hurry& hurry : hurries)
            if (object["type"] == hurry.type) hurry.apply(request, object, change);
    }
    request.count("use_state_change", change["id"]);
}

}  // namespace

extern const Rules magicRules = {
    {"boost", "boost_action", doBoostedWork},
    {"state_change", "state_change", changeState},
};

}  // namespace fern::sandbox
