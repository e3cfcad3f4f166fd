/*
 * Moves items to the stash under the three parts of their type.
 */
#include "economy/drops/MobileStashDrop.h"

#include <algorithm>

#include "core/G.h"
#include "economy/Stash.h"
#include "publisher/OrboStatisticsEvents.h"

namespace fern {

void MobileStashDrop::apply() {
    // An amount of 0 still means one item.
    const int count = std::max(amount_, 1);
    // Types without a prefix go unreported but reach the stash.
    if (const std::string_view prefix = OrboStatisticsEvents::prefixOf(type_[2].text()); !prefix.empty())
        reportItem(std::string(prefix) + type_[0].toText(), count);
    G::stash->moveToStash({{"id", type_[0]}, {"basic_stash_type", type_[1]}, {"specific_type", type_[2]}}, count);
}

}  // namespace fern
