/*
 * Calculates with cost lists. Scaling and discounts go pair by pair through withAmounts, which
 * keeps order and repeated resources. sumCosts joins amounts by resource, and isWithin merges both
 * lists that way first, so that it compares totals.
 */
#include "economy/CostUtil.h"

#include <algorithm>
#include <cmath>

#include "platform/base/Numbers.h"

namespace fern {

namespace {

// In doubles 100 x 0.55 comes out just above 55, and rounding up without this margin would give
// 56.
constexpr double errorOfReals = 1e-9;

template<class Change>
Value withAmounts(const Value& costList, Change change) {
    Value result = Value::list();
    for (const Value& pair : costList.items()) result.push(Value::list({pair[0], change(pair[1].toReal())}));
    return result;
}

}  // namespace

Value CostUtil::multiplyCost(const Value& costList, int multiplicator) {
    return withAmounts(costList, [=](double amount) { return cutToInt(amount * multiplicator); });
}

Value CostUtil::sumCosts(Value cost1, const Value& cost2) {
    std::vector<Value>& pairs = cost1.edit();
    for (const Value& added : cost2.items()) {
        // Only the first pair of a resource receives the amount; later repeats within the first
        // list stay as they are.
        const auto known = std::ranges::find_if(pairs, [&](const Value& pair) { return pair[0] == added[0]; });
        // Always a new pair: the old ones may belong to the content.
        if (known == pairs.end())
            pairs.push_back(Value::list({added[0], added[1]}));
        else
            *known = Value::list({added[0], cutToInt((*known)[1].toReal() + added[1].toReal())});
    }
    return cost1;
}

Value CostUtil::applyDiscount(const Value& costList, double discount) {
    return withAmounts(costList, [=](double amount) { return roundUp(amount * discount); });
}

bool CostUtil::isWithin(const Value& costList, const Value& limit) {
    const Value total = merged(costList), most = merged(limit);
    // A resource that the limit lacks counts as 0 there, so a positive amount of it is too much.
    return std::ranges::all_of(total.items(),
                               [&](const Value& pair) { return pair[1].toInt() <= amountOf(most, pair[0].text()); });
}

int CostUtil::amountOf(const Value& costList, std::string_view currency) {
    for (const Value& pair : costList.items())
        if (pair[0].text() == currency) return pair[1].toInt();
    return 0;
}

int CostUtil::roundUp(double amount) { return cutToInt(std::ceil(amount - errorOfReals)); }
int CostUtil::roundDown(double amount) { return cutToInt(std::floor(amount + errorOfReals)); }

}  // namespace fern
