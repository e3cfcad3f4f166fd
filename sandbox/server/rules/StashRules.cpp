/*
 * Sells resources and stashed things for gold. Both ways of selling go through payFor, which
 * settles the quantity, pays and counts; the caller then takes that same quantity out of the
 * holdings.
 */
#include <algorithm>

#include "sandbox/server/features/Buildings.h"
#include "sandbox/server/features/Goods.h"

namespace fern::sandbox {

namespace {

// No more is sold than is held. Gives how many.
int payFor(Request& request, const Value& row, int held) {
    // Asking for 10 with 4 held sells 4, which at a price of 5 makes 20 gold. A negative holding
    // counts as 0, since clamp needs its upper bound to be no lower than the lower one.
    const int quantity = std::clamp(request.data["quantity"].toInt(), 0, std::max(0, held));
    request.player.add("gold", row["sell_price"].toInt64() * quantity);
    if (quantity > 0) request.count("sell_from_stash", row["id"], quantity);
    return quantity;
}

void sellResource(Request& request) {
    const Value id = request.data["id"];
    const int sold = payFor(request, request.content.row(Tables::RESOURCES, id), request.player.amount(id.text()));
    request.player.add(id.text(), -sold);
}

void sellHolding(Request& request) {
    const Value item = request.data["stashedObject"];
    const std::string_view specific = item["specific_type"].text();
    const KindNames kind = KindNames::ofHolding(item["basic_stash_type"].text(), specific);
    // A holding whose kind has no type of its own names its content table directly.
    const std::string_view table = kind.type.empty() ? specific : kind.table;
    const int held = request.player.holdingOf(item)["value"].toInt();
    const int sold = payFor(request, request.content.row(table, item["id"]), held);
    request.player.stash(item, -sold);
    // Employees are freed when a building was really sold, not when the quantity came out as 0.
    if (sold > 0 && table == Tables::BUILDINGS) freeEmployees(request.player, item["id"]);
}

}  // namespace

extern const Rules stashRules = {
    // The stash tells what it is about to place; placing takes it out.
    {"stash", "take_from_stash", [](Request& request) { request.player.record.erase(inHand); }},
    {"stash", "sell_from_stash", sellHolding},
    {"player", "sell_characteristic", sellResource},
};

}  // namespace fern::sandbox
