#pragma once

#include "sandbox/server/Request.h"

// Saved buildings. The state of each is {state_id, data}:
//
//     a site               "not_builded", steps done; "not_builded_with_friends", [ids of the hired]
//     a workshop, a hut    "working", {id of the recipe or job, start_time}
//     a food store         "stocked" or "boosted", time of the restock
//     any at rest          "idle", []
namespace fern::sandbox {

// Buys a place for a worker, which a request of its own then fills.
constexpr std::string_view placePacket = "unlock_friend_req";

Value idleState();
void setState(Value building, std::string_view stateId, const Value& data);

// Makes its work so many seconds older, if it has any.
void hurryBuilding(const Value& building, std::int64_t seconds);
// A dog that is out when its village is built sets out anew, and its rest is counted from then.
void resumeOuting(const Player& player, std::int64_t now);
// Who works in this building is free: it has been sold.
void freeEmployees(const Player& player, const Value& buildingId);
// A neighbour leaves, by their entry of "neighbours_info". The building that hired them lacks one friend again.
void dismissEmployee(Request& request, const Value& neighbour);

}  // namespace fern::sandbox
