/*
 * Decides what follows the choice of a crop card: placing a field, planting, or a popup when there
 * is nowhere to plant.
 */
#include "shop/cards/MobileCropShopSlot.h"

#include "buildings/plants/CropField.h"
#include "buildings/Purchase.h"
#include "core/content/Tables.h"
#include "core/G.h"
#include "gui/windows/MobilePopupManager.h"
#include "world/GameState.h"
#include "world/ObjectManager.h"
#include "world/placement/BuyPlacement.h"

namespace fern {

MobileCropShopSlot::MobileCropShopSlot(std::string_view id) : MobileShopSlot(id, Tables::CROPS) {}

void MobileCropShopSlot::completeTransaction() {
    // The id "empty" is the field itself and is placed in build mode. Other ids need a free field,
    // so with none the popup replaces the shop.
    if (containerId == "empty") {
        if (G::stateMgr->activateBuildMode())
            CropField::createNew(containerId, Purchase::placementFor(containerId, BuyPlacementTypes::CROPFIELD));
    } else if (G::objectMgr->emptyFieldsNumber() > 0) {
        G::stateMgr->activatePlantMode(containerId, false);
    } else {
        G::popwMgr->removeCurrentPopupAndShowNew(PopupEnum::OUT_OF_EMPTY_CROPFIELDS_POPUP);
    }
}

}  // namespace fern
