#pragma once

#include "sandbox/server/Request.h"

namespace fern::sandbox {

// What the store is asked for while an offer runs gets its bonus, whenever the receipt comes. A store takes back what
// has not been delivered after some days.
constexpr std::int64_t longestWayOfReceipts = 3 * 24 * 3600;

Value runningOffers(const Player& player, std::int64_t now);  // the first to end first
bool namesId(const Value& targets, const Value& id);
void useOffer(Request& request, const Value& id);       // ends one that holds only once
void addOfferedDrops(Request& request, Value rewards);  // raises their amounts, in place

// Starts an offer, or prolongs it, as the game does when its drop arrives.
void startOffer(Player& player, const ContentFiles& content, const Value& id, double value, int seconds,
                std::int64_t now);

struct Payment {
    bool isPrimaryCost = true;
    int times = 1;
    bool usesOffer = true;  // a discount that holds only once ends by it; carts leave it running
};
// The cost of the packet with this code, less the best discount that runs.
Value priceOfPacket(Request& request, const Value& code, bool isPrimaryCost = true);
void payPacket(Request& request, const Value& code, const Payment& payment = {});

}  // namespace fern::sandbox
