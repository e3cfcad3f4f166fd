/*
 * Finds the prefix for an item's type by walking a small constant table. Resource packs and energy
 * share one prefix, and a type that is not listed falls through to the empty result.
 */
#include "publisher/OrboStatisticsEvents.h"

#include <utility>

#include "core/content/Tables.h"

namespace fern {

std::string_view OrboStatisticsEvents::prefixOf(std::string_view itemType) {
    static constexpr std::pair<std::string_view, std::string_view> prefixes[] = {
        {Tables::DECORATIONS, "Buy_Decorations_"},
        {Tables::BUILDINGS, "Buy_Buildings_"},
        {Tables::HERO_BUILDING, "Buy_huts_"},
        {Tables::RESOURCES_MULTI, "Buy_Packs_"},
        {Tables::ENERGY, "Buy_Packs_"},
        {Tables::CROPS, "Buy_Crops_"},
        {Tables::FRUIT_TREE, "Buy_Tree_"}};
    for (const auto& [type, prefix] : prefixes)
        if (type == itemType) return prefix;
    return {};
}

}  // namespace fern
