#pragma once

#include "sandbox/server/Request.h"

namespace fern::sandbox {

// The note about what the store has sold for the map: until that is placed or put away, it is new, and no piece of the
// stash.
constexpr std::string_view inHand = "in_hand";

// A row of a table as rewards. None for what is no thing: land, locks, time.
Value goodsOf(std::string_view table, const Value& id, int amount, const ContentFiles& content);
// The same for a purchase: with what running offers add to it. Those that hold only once end by it.
Value goodsWithOffers(Request& request, std::string_view table, const Value& id, int amount = 1);

void takePotion(Request& request);  // that it names, out of the stash

}  // namespace fern::sandbox
