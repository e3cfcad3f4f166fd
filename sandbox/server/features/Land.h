#pragma once

#include "sandbox/server/Request.h"

// Bought land is kept as [id, its guards' health, their full health, time of the last change]; without health it is
// free.
namespace fern::sandbox {

void buyLand(Request& request, const Value& id);
void attackGuards(Request& request);
// Gives guards the health that has come back to them by now.
void refillGuards(const Player& player, const ContentFiles& content, std::int64_t now);

}  // namespace fern::sandbox
