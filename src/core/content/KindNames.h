#pragma once

#include <algorithm>

#include "core/content/Tables.h"

namespace fern {

// What saved maps, content and the stash call a kind of map objects.
struct KindNames {
    std::string_view type = {};
    std::string_view table = {};      // which holds a row for each id; empty for a kind of one look
    std::string_view inventory = {};  // which holds those that were put away; empty when none can be

    // Of what players place and put away; without names for anything else.
    static constexpr KindNames ofType(std::string_view type) { return find(&KindNames::type, type); }
    static constexpr KindNames ofTable(std::string_view table) { return find(&KindNames::table, table); }
    // Of what friends and the store send. Nobody sends what grows wild.
    static constexpr KindNames ofGift(std::string_view table) {
        return table == Tables::GROWABLE ? KindNames() : ofTable(table);
    }
    // Plants share an inventory table, and a building's specific type is none of these tables.
    static constexpr KindNames ofHolding(std::string_view inventory, std::string_view specificType) {
        return inventory == Tables::STASH_PLANTS ? ofTable(specificType) : find(&KindNames::inventory, inventory);
    }

private:
    static constexpr KindNames find(std::string_view KindNames::*member, std::string_view name);
};

// The sandbox's server reads them, too.
inline constexpr KindNames placeableKinds[] = {{"decoration", Tables::DECORATIONS, Tables::STASH_DECORATIONS},
                                               {"cropfield", Tables::CROPS, Tables::STASH_PLANTS},
                                               {"fruit_tree", Tables::FRUIT_TREE, Tables::STASH_PLANTS},
                                               {"growable", Tables::GROWABLE, Tables::STASH_PLANTS},
                                               {"building", Tables::BUILDINGS, Tables::STASH_BUILDINGS}};

// What free gifts call theirs, beside resources.
inline constexpr KindNames freeGifts[] = {{"decoration", Tables::DECORATIONS, Tables::STASH_DECORATIONS},
                                          {"plant", Tables::CROPS, Tables::STASH_PLANTS},
                                          {"energy", Tables::ENERGY, Tables::STASH_ENERGY}};

constexpr KindNames KindNames::find(std::string_view KindNames::*member, std::string_view name) {
    const auto kind = std::ranges::find(placeableKinds, name, member);
    return kind == std::end(placeableKinds) ? KindNames() : *kind;
}

}  // namespace fern
