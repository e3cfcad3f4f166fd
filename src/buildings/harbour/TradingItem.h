#pragma once

#include <string>

#include "platform/base/Value.h"

namespace fern {

// One crate of a ship's order. Windows work on copies.
struct TradingItem {
    int index = 0;   // from 1: by this the server knows it
    std::string id;  // the resource
    int amount = 0;
    bool loaded = false;
    bool asked = false;     // of friends, or loaded by one
    std::string packageId;  // its row of "c_trading_items", for analytics; may be empty

    static TradingItem read(const Value& sent) {
        return {sent[0].toInt(), sent[1].toText(), sent[2].toInt(), sent[3].isTrue(), sent[4].isTrue(), {}};
    }
};

}  // namespace fern
