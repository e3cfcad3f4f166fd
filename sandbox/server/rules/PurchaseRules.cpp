/*
 * Books the packets a player buys, order by order: the price is paid, time that the packet skips
 * is skipped, and the goods are worked out with any offers on them. They then reach the player in
 * one of four ways, as land, as a premium unlock, as a drop or straight into the holdings.
 */
#include <algorithm>

#include "sandbox/server/features/Buildings.h"
#include "sandbox/server/features/Goods.h"
#include "sandbox/server/features/HalfActs.h"
#include "sandbox/server/features/Land.h"
#include "sandbox/server/features/Offers.h"
#include "sandbox/server/Request.h"

namespace fern::sandbox {

namespace {

void buyPackets(Request& request) {
    for (const Value& order : request.data["packets"].items()) {
        const Value packet = request.content.row(Tables::PURCHASE_PACKETS, order["packet_code"], "code");
        // Leaves the whole command, not this order alone: orders before it are booked by now,
        // those after it are not looked at.
        if (packet["code"] == placePacket) return noteFirst(request, "buy_packets");
        // An amount of -5 becomes 0 and one of 5000 becomes 1000, for the payment as well as for
        // the goods.
        const int amount = std::clamp(order["amount"].toInt(), 0, 1000);
        payPacket(request, packet["code"],
                  {order["is_primary_cost"].isTrue(), amount, request.data["send_drops"].isTrue()});

        skipWithPacket(request.player, packet, request.content);
        const Value goods = goodsWithOffers(request, packet["item_table"].text(), packet["item_id"], amount);
        const Value lock = request.content.row(Tables::LOCKS, packet["code"], "packet");
        if (packet["item_table"] == Tables::RESOURCES_MULTI || packet["item_table"] == Tables::ENERGY)
            request.count("buy_package", packet["item_id"], amount);
        // The order of the cases matters: land and unlocks are booked as such even when the
        // request asks for drops.
        if (packet["item_table"] == Tables::EXPANSIONS)
            buyLand(request, packet["item_id"]);
        else if (lock.isObject())
            request.player.list("premium_unlocks").push(lock["object_id"]);
        else if (request.data["send_drops"].isTrue())
            request.drop(goods, "package_buy");
        else
            request.player.give(goods, request.content);
    }
}

}  // namespace

extern const Rules purchaseRules = {
    {"buy", "buy_packets", buyPackets},
};

}  // namespace fern::sandbox
