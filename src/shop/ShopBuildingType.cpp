/*
 * Describes how the shop treats a building, depending on its building_type: the tab, the tooltip,
 * the facts on its card and the names for statistics. The lookup returns a reference into constant
 * tables, so callers may keep it.
 */
#include "shop/ShopBuildingType.h"

#include <algorithm>

#include "shop/cards/SlotTextsCreator.h"

namespace fern {

namespace {

using Texts = SlotTextsCreator;

// Fields that an entry leaves out keep the defaults of ShopBuildingType, as the tab of the
// cauldron does. Designated initialisers must follow the order in which the struct declares its
// fields.
constexpr ShopBuildingType types[] = {
    {.type = Tables::DISTRIBUTION_BUILDING,
     .tooltip = PopupEnum::SHOP_TOOLTIP_DISTRIBUTION,
     .cardFacts = Texts::ofDistribution,
     .showsCount = true,
     .buyStat = "spent_buy_buildings"},
    {.type = Tables::CRAFTING_BUILDING,
     .tab = Tables::RESOURCE_SHOP,
     .tooltip = PopupEnum::SHOP_TOOLTIP_CRAFTING,
     .cardFacts = Texts::ofCrafting,
     .showsCount = true,
     .buyStat = "spent_buy_buildings"},
    {.type = Tables::HERO_BUILDING,
     .tab = Tables::HEROS_SHOP,
     .tooltip = PopupEnum::SHOP_TOOLTIP_HERO,
     .cardFacts = Texts::ofHeroHut,
     .buyStat = "spent_buy_huts",
     .unlockStat = "spent_unlock_hut"},
    {.type = Tables::DOGHOUSE,
     .tab = Tables::HEROS_SHOP,
     .tooltip = PopupEnum::SHOP_TOOLTIP_DOGHOUSE,
     .cardFacts = Texts::ofDoghouse},
    {.type = Tables::STONEHENGE,
     .tab = Tables::RESOURCE_SHOP,
     .tooltip = PopupEnum::SHOP_TOOLTIP_STONEHENGE,
     .cardFacts = Texts::ofStonehenge},
    {.type = Tables::TROPHY_TREE,
     .tab = Tables::RESOURCE_SHOP,
     .tooltip = PopupEnum::SHOP_TOOLTIP_TROPHY_TREE,
     .cardFacts = Texts::ofTrophyTree},
    {.type = Tables::COLLECTOR, .tab = Tables::COLLECTOR_SHOP},
    {.type = "cauldron", .cardFacts = Texts::ofCauldron},
};
// Made of defaults throughout; it stands in for a type that has no entry, so callers need no check
// for a miss.
constexpr ShopBuildingType anyOther;

}  // namespace

const ShopBuildingType& ShopBuildingType::of(const Value& building) {
    // Compares the whole text of the type, and the first match wins.
    const auto known = std::ranges::find(types, building["building_type"].text(), &ShopBuildingType::type);
    return known == std::end(types) ? anyOther : *known;
}

}  // namespace fern
