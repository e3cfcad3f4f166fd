#pragma once

#include "platform/base/Value.h"

namespace fern {

// Sums with cost lists: [[resource id, amount], ...]. A list may name a resource more than once.
class CostUtil : public Object {
public:
    static Value costOf(std::string_view resourceId, int amount) {
        return Value::list({Value::list({resourceId, amount})});
    }
    static Value multiplyCost(const Value& costList, int multiplicator);
    // Adds the second list into the first, which it returns.
    static Value sumCosts(Value cost1, const Value& cost2);
    // One pair for each resource, in the order of their first appearance.
    static Value merged(const Value& costList) { return sumCosts(Value::list(), costList); }
    // 1 is the full price, 0.8 a fifth off. Amounts are rounded up.
    static Value applyDiscount(const Value& costList, double discount);
    // Takes no more of anything: who has agreed to the limit is not asked again.
    static bool isWithin(const Value& costList, const Value& limit);
    // Of the first pair of this currency; 0 when there is none.
    static int amountOf(const Value& costList, std::string_view currency);

    // Whole amounts of products with a factor. The error of reals is ignored: 100 x 0.55 is 55 either way.
    static int roundUp(double amount);
    static int roundDown(double amount);
};

}  // namespace fern
