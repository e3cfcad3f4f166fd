#pragma once

#include <vector>

#include "core/content/Tables.h"
#include "gui/PopupEnum.h"
#include "platform/base/Value.h"

namespace fern {

struct CardFact;

// What the shop knows of a type of buildings. Every type has its line in the table of `ShopBuildingType.cpp`; what a
// line leaves out is as with any other building.
struct ShopBuildingType {
    std::string_view type = {};                                   // "building_type" of their rows
    std::string_view tab = Tables::DISTRIBUTION_SHOP;             // the tab that sells them
    std::string_view tooltip = PopupEnum::SHOP_TOOLTIP_BUILDING;  // the window that their cards open
    std::vector<CardFact> (*cardFacts)(const Value& building) = nullptr;
    bool showsCount = false;  // their cards say how many the player has, of how many
    // What the analytics call the purchase of one, and the end of its lock.
    std::string_view buyStat = {};
    std::string_view unlockStat = "spent_unlock_distribution_building";

    static const ShopBuildingType& of(const Value& building);
};

}  // namespace fern
