#pragma once

#include "shop/tooltips/MobileShopTooltipBuilding.h"

// The tooltips of the types of buildings. They differ only in their middle column.
namespace fern {

class MobileShopTooltipDistribution : public MobileShopTooltipBuilding {
    using MobileShopTooltipBuilding::MobileShopTooltipBuilding;
    void setupMiddleContent() override;
};

class MobileShopTooltipHero : public MobileShopTooltipBuilding {
    using MobileShopTooltipBuilding::MobileShopTooltipBuilding;
    void setupMiddleContent() override;
};

class MobileShopTooltipTrophyTree : public MobileShopTooltipBuilding {
    using MobileShopTooltipBuilding::MobileShopTooltipBuilding;
    void setupMiddleContent() override;
};

class MobileShopTooltipCrafting : public MobileShopTooltipBuilding {
    using MobileShopTooltipBuilding::MobileShopTooltipBuilding;
    void setupMiddleContent() override;
};

class MobileShopTooltipDoghouse : public MobileShopTooltipBuilding {
    using MobileShopTooltipBuilding::MobileShopTooltipBuilding;
    void setupMiddleContent() override;
};

class MobileShopTooltipStonehenge : public MobileShopTooltipBuilding {
    using MobileShopTooltipBuilding::MobileShopTooltipBuilding;
    void setupMiddleContent() override;
};

}  // namespace fern
