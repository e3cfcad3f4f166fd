/*
 * Buying a decoration enters build mode and starts the placing of it; when build mode can't be
 * activated, no decoration is created.
 */
#include "shop/cards/MobileDecorationShopSlot.h"

#include "buildings/decorations/Decoration.h"
#include "core/content/Tables.h"
#include "core/G.h"
#include "world/GameState.h"

namespace fern {

MobileDecorationShopSlot::MobileDecorationShopSlot(std::string_view id) : MobileShopSlot(id, Tables::DECORATIONS) {}

void MobileDecorationShopSlot::completeTransaction() {
    if (G::stateMgr->activateBuildMode()) Decoration::createForBuyPlacement(containerId);
}

}  // namespace fern
