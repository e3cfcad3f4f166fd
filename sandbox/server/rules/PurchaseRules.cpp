#include <algorithm>

#include "sandbox/server/Land.h"
#include "sandbox/server/Offers.h"
#include "sandbox/server/Request.h"

namespace fern::sandbox {

namespace {

// What a packet sells, as a reward. Empty for what is no thing: land, locks, time.
Value goodsOf(const Value& packet, int amount, const ContentFiles& content) {
    const Value id = packet["item_id"];
    const std::string_view table = packet["item_table"].text();
    Value type;
    if (table == "c_resources")
        type = id;
    else if (table == "c_resources_multi")
        return Value::list({{{"type", content.row(table, id)["resource_id"]},
                             {"amount", content.row(table, id)["amount"].toInt64() * amount}}});
    else if (table == "c_recipe" || table == "c_energy")
        type = Value::list({id, table});
    else if (table == "c_buildings")
        type = Value::list({id, "c_inventory_buildings", content.row(table, id)["building_type"]});
    else if (table == "c_decorations")
        type = Value::list({id, "c_inventory_decorations", table});
    else if (table == "c_crops" || table == "c_fruit_tree" || table == "c_growable")
        type = Value::list({id, "c_inventory_plants", table});
    else
        return Value::list();
    return Value::list({{{"type", type}, {"amount", amount}}});
}

void buyPackets(Request& request) {
    for (const Value& order : request.data["packets"].items()) {
        const Value packet = request.content.row("c_purchase_packets", order["packet_code"], "code");
        const int amount = std::clamp(order["amount"].toInt(), 0, 1000);
        payPacket(request, packet["code"],
                  {order["is_primary_cost"].isTrue(), amount, request.data["send_drops"].isTrue()});

        skipWithPacket(request.player, packet, request.content);
        const Value goods = goodsOf(packet, amount, request.content);
        const Value lock = request.content.row("c_locks", packet["code"], "packet");
        if (packet["item_table"] == "c_resources_multi" || packet["item_table"] == "c_energy")
            request.count("buy_package", packet["item_id"], amount);
        if (packet["item_table"] == "c_expansions")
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
