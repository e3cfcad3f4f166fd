/*
 * Declares one subclass for each type of building, each overriding `listFacts` alone. The base
 * calls it once the window is created and before anything is laid out. The inherited constructor
 * lets the base's `create` build any of them from the same arguments.
 */
#pragma once

#include "shop/tooltips/MobileShopTooltipBuilding.h"

// The tooltips of the types of buildings. They differ only in what they say that the building brings.
namespace fern {

class MobileShopTooltipDistribution : public MobileShopTooltipBuilding {
    using MobileShopTooltipBuilding::MobileShopTooltipBuilding;
    void listFacts() override;
};

class MobileShopTooltipHero : public MobileShopTooltipBuilding {
    using MobileShopTooltipBuilding::MobileShopTooltipBuilding;
    void listFacts() override;
};

// This one calls `introduce`, so its text stands in place of the building's description.
class MobileShopTooltipTrophyTree : public MobileShopTooltipBuilding {
    using MobileShopTooltipBuilding::MobileShopTooltipBuilding;
    void listFacts() override;
};

class MobileShopTooltipCrafting : public MobileShopTooltipBuilding {
    using MobileShopTooltipBuilding::MobileShopTooltipBuilding;
    void listFacts() override;
};

class MobileShopTooltipDoghouse : public MobileShopTooltipBuilding {
    using MobileShopTooltipBuilding::MobileShopTooltipBuilding;
    void listFacts() override;
};

class MobileShopTooltipStonehenge : public MobileShopTooltipBuilding {
    using MobileShopTooltipBuilding::MobileShopTooltipBuilding;
    void listFacts() override;
};

}  // namespace fern
