#pragma once

#include <vector>

#include "buildings/harbour/TradingItem.h"

namespace fern {

// What the merchant promises, as lists of {type, amount}. It is only shown: the server pays.
struct TradeRewards {
    static Value ofCrate(const TradingItem& crate, double packageMultiplier);
    // The row is of "c_trading_buildings". The multiplier falls from 1 to 0.5 while the ship waits.
    static Value ofShipment(const std::vector<TradingItem>& crates, const Value& row, double timeMultiplier);
};

}  // namespace fern
