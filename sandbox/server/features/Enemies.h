#pragma once

#include "sandbox/server/Request.h"

// Single enemies get their numbers here, and are kept until they are beaten. One who shows himself in a friend's
// village names it as his `host`: he stands there for this visitor alone, until the visit is over.
namespace fern::sandbox {

// A place is {x, y, orientation}. Gives his state.
Value addEnemy(Request& request, const Value& type, const Value& place);
void revealEnemy(Request& request, const Value& growable);  // who has been hiding in it, beside the worker
Value findEnemy(Request& request);                          // whom the request names
void leaveEnemiesOfFriend(Player& player);
void defeatEnemy(Request& request, const Value& enemy);  // he leaves his rewards

// --- What comes back: by the row of "c_respawners" for this type and id, after its `delay`

// The uid of a map object is its tile; an enemy needs none.
void planRespawn(Request& request, std::string_view type, const Value& id, const Value& uid, const Value& state);
void orderDueRespawns(Request& request);
// Books what the client has made of the orders. Outcomes are [respawner, uid, true, false or another place].
void settleRespawns(Request& request, const Value& outcomes);

}  // namespace fern::sandbox
