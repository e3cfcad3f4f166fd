/*
 * Turns a row of a content table into a list of {type, amount} rewards, and for a purchase lets
 * running offers raise it. goodsOf just reads the content, while goodsWithOffers also uses up
 * offers, so it belongs to an actual purchase.
 */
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
    const Value product = request.content.row(Tables::IAP_SHOP, packId);
    const Value running = runningOffers(request.player, request.askedAt);
    // Each offer adds what it has above 1: offers of 1.5 and 2 give 1 + 0.5 + 1 = 2.5, so a pack
    // of 100 becomes 250.
    double factor = 1;
    for (const Value& offer : running.items()) {
        const Value row = request.content.row(Tables::SPECIAL_OFFERS, offer["id"]);
        if (row["type"] == "packet_multiplication" && namesId(row["targets"], packId)) {
            factor += offer["value"].toReal() - 1;
        } else if (row["type"] == "chest_deal" && product["shop_type"] == "package_shop") {
            const Value chest = findRow(row["targets"], "tier", product["tier"]);
            for (const Value& reward : chest["rewards"].items()) goods.push(reward);
        } else {
            // Offers that don't concern this pack skip useOffer and stay available.
            continue;
        }
        useOffer(request, offer["id"]);
    }
    // The factor applies to the pack itself, which stands first, and not to chest rewards added
    // behind it.
    Value pack = goods[0];
    // Fractions round up, 7.5 to 8. Without the small deduction, 100 times 1.1 would come out a
    // hair above 110 and give 111.
    pack.set("amount", std::int64_t(std::ceil(pack["amount"].toReal() * factor - errorOfReals)));
}

}  // namespace

Value goodsOf(std::string_view table, const Value& id, int amount, const ContentFiles& content) {
    const Value row = content.row(table, id);
    if (table == Tables::RESOURCES_MULTI)
        return Value::list({{{"type", row["resource_id"]}, {"amount", row["amount"].toInt64() * amount}}});
    if (table == Tables::SPECIAL_OFFERS) return rewardsOfPairs(row["targets"], amount);
    if (table == Tables::PARAMETERS) return rewardsOfPairs(row["value"], amount);

    // A plain resource is named by its id, other things by a list that starts with it. For a
    // building the last item is its own building_type instead of the table.
    Value type;
    if (table == Tables::RESOURCES)
        type = id;
    else if (table == Tables::RECIPE || table == Tables::ENERGY)
        type = Value::list({id, table});
    else if (const KindNames kind = KindNames::ofTable(table); !kind.type.empty())
        type = Value::list({id, kind.inventory, table == Tables::BUILDINGS ? row["building_type"] : table});
    else
        return Value::list();
    return Value::list({{{"type", type}, {"amount", amount}}});
}

Value goodsWithOffers(Request& request, std::string_view table, const Value& id, int amount) {
    const Value goods = goodsOf(table, id, amount, request.content);
    if (table == Tables::RESOURCES_MULTI) addBonuses(request, id, goods);
    if (table == Tables::SPECIAL_OFFERS) useOffer(request, id);
    return goods;
}

void takePotion(Request& request) {
    request.player.stash(Tables::STASH_POTIONS, Tables::RECIPE, request.data["id"], -1);
    request.count("use_potion", request.data["id"]);
}

}  // namespace fern::sandbox
