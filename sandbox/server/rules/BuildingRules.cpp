/*
 * Takes a building from its site to its finished, idle state. Under "not_builded" the state's data
 * is the number of steps done; under "not_builded_with_friends" it is the list of those who fill
 * the places. Building steps raise the number, hiring or buying a place adds to the list, and
 * completeBuilding accepts a site of either kind.
 */
#include "sandbox/server/features/Buildings.h"
#include "sandbox/server/features/HalfActs.h"
#include "sandbox/server/features/Offers.h"
#include "sandbox/server/features/Work.h"
#include "sandbox/server/Rows.h"

namespace fern::sandbox {

namespace {

bool isHiring(const Value& building) { return building["state"]["state_id"] == "not_builded_with_friends"; }

// The one on the request's tile, or nothing.
Value siteOf(const Request& request) {
    const Value building = request.player.objectAt(request.column(), request.row());
    return building["state"]["state_id"] == "not_builded" || isHiring(building) ? building : Value();
}

void buildStep(Request& request) {
    Work work(request, "build_progress");
    if (!work.isOn("building") || work.object["state"]["state_id"] != "not_builded") return;
    const int done = work.object["state"]["data"].toInt();
    // With a final step of 5 and 3 done, 2 are left. A plain request brings the count to 4; a
    // boost of three steps is cut to 2 and reaches 5.
    const int left = request.content.row(Tables::BUILDINGS, work.object["id"])["final_step"].toInt() - done;
    const int steps = work.steps(left);
    work.pay();
    work.reward(request.content.row(Tables::PARAMETERS, "build_step_rewards")["value"], steps);
    setState(work.object, "not_builded", done + steps);
    // Once all steps are done, left and steps are both 0, and without the first condition each
    // further request would count the building again.
    if (steps > 0 && steps == left) request.count("build_building", work.object["id"]);
}

void completeBuilding(Request& request) {
    Value site = siteOf(request);
    if (site.isNothing()) return;
    const Value cost = request.content.row(Tables::BUILDINGS, site["id"])["completition_cost"];
    // A cost that starts with "friend" is not a resource, so nothing is charged for it.
    if (cost[0] != "friend") request.player.charge(cost);
    site.set("state", idleState());
    request.count("finish_building", site["id"]);
}

void fillPlace(const Value& site, const Value& friendId) {
    // The first place replaces the step count by an empty list. From then on buildStep refuses the
    // site, as its state is no longer "not_builded".
    if (!isHiring(site)) setState(site, "not_builded_with_friends", Value::list());
    Value(site["state"]["data"]).push(friendId);
}

void hireFriend(Request& request) {
    const Value site = siteOf(request), friendId = request.data["friend_id"];
    // One friend fills at most one place in a building, however often the request comes.
    if (site.isNothing() || holds(site["state"]["data"], friendId)) return;
    fillPlace(site, friendId);
    if (Value neighbour = findRow(request.player.list("neighbours_info"), "id", friendId); neighbour.isObject())
        neighbour.set("hired_in_buildings", Value::list({site["id"]}));
}

void buyPlace(Request& request) {
    const Value site = siteOf(request);
    if (site.isNothing()) return;
    bookFirst(request, "buy_packets",
              [](Request& purchase) { payPacket(purchase, placePacket, {.isPrimaryCost = false}); });
    // Bought places all go to the tutor's id. No check for duplicates is made here, so several can
    // be bought for one site.
    fillPlace(site, "vek-quorvel");
}

}  // namespace

extern const Rules buildingRules = {
    {"player", "build_progress", buildStep},
    {"building", "complete_building", completeBuilding},
    {"building", "hire_friend", hireFriend},
    {"building", "employee_premium_complete", buyPlace},
};

}  // namespace fern::sandbox
