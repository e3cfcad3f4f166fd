/*
 * Keeps the timed special offers of a player and applies them to prices and drops. `startOffer`
 * adds or prolongs an entry in "special_offers" after making room within its category. Prices take
 * the best running discount and drops are multiplied by each offer that fits, both judged at the
 * time when the request was asked. Ended offers stay in the list for a while, so late receipts can
 * still find them, and `runningOffers` filters them out by the time it is given.
 */
#include "sandbox/server/features/Offers.h"

#include <algorithm>
#include <cmath>

#include "sandbox/server/Rows.h"

namespace fern::sandbox {

namespace {

Value rowOf(const ContentFiles& content, const Value& offer) {
    return content.row(Tables::SPECIAL_OFFERS, offer["id"]);
}

// Removes one offer when the category is full. With a limit of 2 and A and B running, a new C
// pushes out whichever of the two ends first. An offer that runs already pushes one out only if
// the category replaces at overflow, and that one may be the offer itself.
void makeRoom(const Player& player, const ContentFiles& content, const Value& row, std::int64_t now) {
    const Value category = content.row(Tables::SPECIAL_OFFERS_CATEGORIES, row["category"]);
    const Value running = runningOffers(player, now);
    std::vector<Value> rivals;
    for (const Value& offer : running.items())
        if (rowOf(content, offer)["category"] == row["category"]) rivals.push_back(offer);
    if (rivals.empty() || std::ssize(rivals) < category["limit"].toInt()) return;
    if (findRow(running, "id", row["id"]).isNothing() || category["replace_at_overflow"].isTrue())
        eraseRow(player.list("special_offers"), "id", rivals.front()["id"]);
}

// A target is a pair of kind and value. The kind "id" is compared with the packet's code, any
// other kind with its item table.
bool isDiscountOn(const Value& row, const Value& packet) {
    return row["type"] == "discount" && std::ranges::any_of(row["targets"].items(), [&](const Value& target) {
               return target[1] == packet[target[0] == "id" ? "code" : "item_table"];
           });
}

// The running offer, or nothing.
Value bestDiscount(Request& request, const Value& packet) {
    const Value offers = runningOffers(request.player, request.askedAt);
    Value best;
    // A discount's value is the share of the price that remains, so the lowest wins. Without a
    // best one yet the bar is 1, which shuts out offers that would not lower the price. Of equal
    // ones, the first to end is kept.
    for (const Value& offer : offers.items())
        if (isDiscountOn(rowOf(request.content, offer), packet) && offer["value"].toReal() < best["value"].toReal(1))
            best = offer;
    return best;
}

}  // namespace

Value runningOffers(const Player& player, std::int64_t now) {
    // Works on a copy: the player's own list keeps its ended offers and its order.
    Value offers = player.list("special_offers").clone();
    // The game was told the time in whole seconds, and is behind by a part of one.
    std::erase_if(offers.edit(), [&](const Value& offer) { return offer["end_time"].toInt64() < now; });
    std::ranges::stable_sort(offers.edit(), {}, [](const Value& offer) { return offer["end_time"].toInt64(); });
    return offers;
}

bool namesId(const Value& targets, const Value& id) {
    return std::ranges::any_of(targets.items(), [&](const Value& target) { return target[1] == id; });
}

void useOffer(Request& request, const Value& id) {
    if (request.content.row(Tables::SPECIAL_OFFERS, id)["once"].isTrue())
        eraseRow(request.player.list("special_offers"), "id", id);
}

void addOfferedDrops(Request& request, Value rewards) {
    const Value offers = runningOffers(request.player, request.askedAt);
    for (const Value& offer : offers.items()) {
        const Value row = rowOf(request.content, offer);
        if (row["type"] != "drop_multiplication") continue;
        // Several offers on the same reward multiply, with rounding after each: 3 at 1.5 becomes
        // 5, and a second offer of 2 makes it 10.
        for (Value reward : rewards.items())
            if (namesId(row["targets"], reward["type"]))
                reward.set("amount", std::llround(reward["amount"].toReal() * offer["value"].toReal()));
    }
}

void startOffer(Player& player, const ContentFiles& content, const Value& id, double value, int seconds,
                std::int64_t now) {
    const Value row = content.row(Tables::SPECIAL_OFFERS, id);
    Value offers = player.list("special_offers");
    // The offer being started is dropped as soon as it has ended, so that it begins anew instead
    // of being prolonged from an old end. The others are kept for as long as a receipt may be
    // under way.
    std::erase_if(offers.edit(), [&](const Value& offer) {
        return offer["end_time"].toInt64() <= now - (offer["id"] == id ? 0 : longestWayOfReceipts);
    });
    makeRoom(player, content, row, now);
    // Looked up only after room has been made, because that may have removed this very offer.
    Value offer = findRow(offers, "id", id);
    if (offer.isNothing()) return offers.push({{"id", id}, {"value", value}, {"end_time", now + seconds}});

    const double before = offer["value"].toReal();
    // The better value stays: the lower share for a discount, the higher factor for the rest. The
    // new time is added to the old end, so 600 seconds left and 3600 more make 4200.
    offer.set("value", row["type"] == "discount" ? std::min(before, value) : std::max(before, value));
    offer.set("end_time", offer["end_time"].toInt64() + seconds);
}

Value priceOfPacket(Request& request, const Value& code, bool isPrimaryCost) {
    constexpr double errorOfReals = 1e-9;  // 100 x 0.55 is 55
    const Value packet = request.content.row(Tables::PURCHASE_PACKETS, code, "code");
    const double share = bestDiscount(request, packet)["value"].toReal(1);
    Value price = Value::list();
    // Each part of the cost is rounded up by itself: 10 at a share of 0.55 is 5.5 and costs 6.
    for (const Value& part : packet[isPrimaryCost ? "cost" : "alternative_cost"].items())
        price.push(Value::list({part[0], std::ceil(part[1].toReal() * share - errorOfReals)}));
    return price;
}

void payPacket(Request& request, const Value& code, const Payment& payment) {
    const Value offer = bestDiscount(request, request.content.row(Tables::PURCHASE_PACKETS, code, "code"));
    // Paid before the offer is used up, because the price looks for the running discount again and
    // would be full without it.
    request.player.charge(priceOfPacket(request, code, payment.isPrimaryCost), payment.times);
    if (payment.usesOffer) useOffer(request, offer["id"]);
}

}  // namespace fern::sandbox
