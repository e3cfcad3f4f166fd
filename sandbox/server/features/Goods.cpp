#include "sandbox/server/features/Goods.h"

#include <cmath>

#include "sandbox/server/features/Offers.h"
#include "sandbox/server/Rows.h"

namespace fern::sandbox {

namespace {

Value rewardsOfPairs(const Value& pairs, int times) {
    Value rewards = Value::list();
    for (const Value& pair : pairs.items()) rewards.push({{"type", pair[0]}, {"amount", pair[1].toInt64() * times}});
    return rewards;
}

// The bonuses of all offers for a pack add up. The bank's packs may come with a chest.
void addBonuses(Request& request, const Value& packId, Value goods) {
    constexpr double errorOfReals = 1e-9;
    const Value product = request.content.row("c_iap_shop", packId);
    const Value running = runningOffers(request.player, request.askedAt);
    double factor = 1;
    for (const Value& offer : running.items()) {
        const Value row = request.content.row("c_special_offers", offer["id"]);
        if (row["type"] == "packet_multiplication" && namesId(row["targets"], packId)) {
            factor += offer["value"].toReal() - 1;
        } else if (row["type"] == "chest_deal" && product["shop_type"] == "package_shop") {
            const Value chest = findRow(row["targets"], "tier", product["tier"]);
            for (const Value& reward : chest["rewards"].items()) goods.push(reward);
        } else {
            continue;
        }
        useOffer(request, offer["id"]);
    }
    Value pack = goods[0];
    pack.set("amount", std::int64_t(std::ceil(pack["amount"].toReal() * factor - errorOfReals)));
}

}  // namespace

Value goodsOf(std::string_view table, const Value& id, int amount, const ContentFiles& content) {
    const Value row = content.row(table, id);
    if (table == "c_resources_multi")
        return Value::list({{{"type", row["resource_id"]}, {"amount", row["amount"].toInt64() * amount}}});
    if (table == "c_special_offers") return rewardsOfPairs(row["targets"], amount);
    if (table == "c_parameters") return rewardsOfPairs(row["value"], amount);

    Value type;
    if (table == "c_resources")
        type = id;
    else if (table == "c_recipe" || table == "c_energy")
        type = Value::list({id, table});
    else if (table == "c_buildings")
        type = Value::list({id, "c_inventory_buildings", row["building_type"]});
    else if (table == "c_decorations")
        type = Value::list({id, "c_inventory_decorations", table});
    else if (table == "c_crops" || table == "c_fruit_tree" || table == "c_growable")
        type = Value::list({id, "c_inventory_plants", table});
    else
        return Value::list();
    return Value::list({{{"type", type}, {"amount", amount}}});
}

Value goodsWithOffers(Request& request, std::string_view table, const Value& id, int amount) {
    const Value goods = goodsOf(table, id, amount, request.content);
    if (table == "c_resources_multi") addBonuses(request, id, goods);
    if (table == "c_special_offers") useOffer(request, id);
    return goods;
}

}  // namespace fern::sandbox
