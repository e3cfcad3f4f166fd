/*
 * Buying a fruit tree enters build mode and creates the tree with a placement made for its id;
 * when build mode can't be activated, no tree is created.
 */
#include "shop/cards/MobileFruitTreeShopSlot.h"

#include "buildings/plants/FruitTree.h"
#include "buildings/Purchase.h"
#include "core/content/Tables.h"
#include "core/G.h"
#include "world/GameState.h"
#include "world/placement/BuyPlacement.h"

namespace fern {

MobileFruitTreeShopSlot::MobileFruitTreeShopSlot(std::string_view id) : MobileShopSlot(id, Tables::FRUIT_TREE) {}

void MobileFruitTreeShopSlot::completeTransaction() {
    if (G::stateMgr->activateBuildMode())
        FruitTree::createNew(containerId, Purchase::placementFor(containerId, BuyPlacementTypes::FRUIT_TREE));
}

}  // namespace fern
