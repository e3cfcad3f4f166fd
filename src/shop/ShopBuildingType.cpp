#include "shop/ShopBuildingType.h"

#include <algorithm>

#include "shop/cards/SlotTextsCreator.h"

namespace fern {

namespace {

using Texts = SlotTextsCreator;

constexpr ShopBuildingType types[] = {
    {.type = Tables::DISTRIBUTION_BUILDING,
     .tooltip = PopupEnum::SHOP_TOOLTIP_DISTRIBUTION,
     .createCardTexts = Texts::createDistributionTexts,
     .showsCount = true},
    {.type = Tables::CRAFTING_BUILDING,
     .tab = Tables::RESOURCE_SHOP,
     .tooltip = PopupEnum::SHOP_TOOLTIP_CRAFTING,
     .createCardTexts = Texts::createCraftingTexts,
     .showsCount = true},
    {.type = Tables::HERO_BUILDING,
     .tab = Tables::HEROS_SHOP,
     .tooltip = PopupEnum::SHOP_TOOLTIP_HERO,
     .createCardTexts = Texts::createHeroTexts,
     .unlockStat = "spent_unlock_hut"},
    {.type = Tables::DOGHOUSE,
     .tab = Tables::HEROS_SHOP,
     .tooltip = PopupEnum::SHOP_TOOLTIP_DOGHOUSE,
     .createCardTexts = Texts::createDoghouseTexts},
    {.type = Tables::STONEHENGE,
     .tab = Tables::RESOURCE_SHOP,
     .tooltip = PopupEnum::SHOP_TOOLTIP_STONEHENGE,
     .createCardTexts = Texts::createStonehengeTexts},
    {.type = Tables::TROPHY_TREE,
     .tab = Tables::RESOURCE_SHOP,
     .tooltip = PopupEnum::SHOP_TOOLTIP_TROPHY_TREE,
     .createCardTexts = Texts::createTrophyTreeTexts},
    {.type = Tables::COLLECTOR, .tab = Tables::COLLECTOR_SHOP},
    {.type = "cauldron", .createCardTexts = Texts::createCauldronTexts},
};
constexpr ShopBuildingType anyOther;

}  // namespace

const ShopBuildingType& ShopBuildingType::of(const Value& building) {
    const auto known = std::ranges::find(types, building["building_type"].text(), &ShopBuildingType::type);
    return known == std::end(types) ? anyOther : *known;
}

}  // namespace fern
