/*
 * Draws a row by weight: a random point below the sum of all weights falls into the share of one
 * row.
 */
#include "economy/RandomUtil.h"

#include "platform/base/Chance.h"

namespace fern {

Value RandomUtil::getRandomElement(const Value& list) {
    if (list.items().empty()) return {};
    std::int64_t sum = 0;
    for (const Value& row : list.items()) sum += row[1].toUnsigned();

    auto drawn = std::int64_t(Chance::next() * double(sum));
    // With weights 1 and 3, a draw of 0 takes the first row, and 1 to 3 take the second.
    for (const Value& row : list.items())
        if ((drawn -= row[1].toUnsigned()) < 0) return row;
    return list.items().back();
}

}  // namespace fern
