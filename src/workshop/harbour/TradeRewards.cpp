/*
 * Computes rewards from the content tables and the player's level. A single crate is priced
 * directly from its own goods, whereas a shipment is first condensed by measure() into a Cargo,
 * from which amountOf() derives an amount for each reward type named in the building's row.
 */
#include "workshop/harbour/TradeRewards.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/CostUtil.h"
#include "economy/Player.h"

namespace fern {

namespace {

// The first for this resource, whatever its levels; nothing when there is none.
Value tradingRowOf(const TradingItem& crate) {
    const Value rows = G::cnt->getTable(Tables::TRADING_ITEMS);
    for (const Value& row : rows.items())
        if (row["item"] == crate.id) return row;
    return {};
}

double sellPriceOf(const TradingItem& crate) {
    return G::cnt->getData(Tables::RESOURCES, crate.id)["sell_price"].toReal();
}

// The sum of the amounts; the others are averages of a crate, rounded up.
struct Cargo {
    double units = 0, amount = 0, xp = 0, price = 0;
};

// Amounts of 10 and 15 give 25 units and an average of 12.5, rounded up to 13. A crate without a
// row adds no xp or price but still counts in the divisor. The list must not be empty, as the
// averages divide by its size.
Cargo measure(const std::vector<TradingItem>& crates) {
    Cargo cargo;
    for (const TradingItem& crate : crates) {
        const Value row = tradingRowOf(crate);
        cargo.units += crate.amount;
        cargo.xp += row["xp"].toReal();
        if (row.isObject()) cargo.price += sellPriceOf(crate);
    }
    const auto average = [&](double sum) { return double(CostUtil::roundUp(sum / double(crates.size()))); };
    return {cargo.units, average(cargo.units), average(cargo.xp), average(cargo.price)};
}

// The level counts in tenths, rounded up: level 23 becomes 3. For the remaining types, merchant
// and time play no part: level 3 and an average amount of 13 give 39 / 16, rounded down to 2. The
// max keeps the divisor from being 0.
int amountOf(const Value& type, const Cargo& cargo, double merchant, double time) {
    const double level = CostUtil::roundUp(G::player->getCharacteristic(GameEnum::LEVEL) * 0.1);
    if (type == GameEnum::PREMIUM)
        return CostUtil::roundUp(level * G::cnt->getParameter("trading_item_include_level").toReal() +
                                 cargo.amount * merchant * time);
    if (type == GameEnum::GOLD) return CostUtil::roundUp(cargo.units * cargo.price * merchant * time);
    if (type == GameEnum::XP) return CostUtil::roundUp(cargo.units * cargo.xp * time);
    if (type == GameEnum::ANCHOR) return CostUtil::roundUp(cargo.amount * merchant * time);
    return CostUtil::roundDown(level * cargo.amount / std::max(level + cargo.amount, 1.0));
}

}  // namespace

Value TradeRewards::ofCrate(const TradingItem& crate, double packageMultiplier) {
    const int gold = CostUtil::roundUp(crate.amount * sellPriceOf(crate) * packageMultiplier);
    // The package multiplier raises the gold but not the xp.
    const int xp = CostUtil::roundUp(crate.amount * tradingRowOf(crate)["xp"].toReal());
    return Value::list({{{"type", GameEnum::GOLD}, {"amount", gold}}, {{"type", GameEnum::XP}, {"amount", xp}}});
}

Value TradeRewards::ofShipment(const std::vector<TradingItem>& crates, const Value& row, double timeMultiplier) {
    const double merchant = row["merchant_multiplier"].toReal();
    Value rewards = Value::list();
    for (const Value& entry : row["finish_reward"].items()) {
        // An empty shipment keeps its entries with an amount of 0, so the list's length and order
        // depend on the row alone.
        const int amount = crates.empty() ? 0 : amountOf(entry[1], measure(crates), merchant, timeMultiplier);
        rewards.push({{"type", entry[1]}, {"amount", amount}});
    }
    return rewards;
}

}  // namespace fern
