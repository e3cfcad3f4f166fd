/*
 * Finds the market by a fixed id and type; the collection plays no part in the search and is only
 * handed to the window.
 */
#include "world/camera/tips/CameraToMarket.h"

#include "buildings/Building.h"
#include "core/G.h"
#include "gui/PopupEnum.h"
#include "gui/windows/MobilePopupManager.h"
#include "world/camera/ShowArrow.h"

namespace fern {

CameraToMarket::CameraToMarket(const Ids& collection)
    : CameraToBuilding(Ids{"market"}), collectionId_(collection.empty() ? "" : collection.front()) {}

bool CameraToMarket::filter(WorldObject& object) const { return isOfType(object, "market"); }

Callback<> CameraToMarket::arrivalAction(WorldObject& object) const {
    return bind(&object, [&market = buildingOf(object), collection = collectionId_] {
        // Asked on arrival, so a market completed since the tip was made opens too. At an
        // unfinished one the arrow stays.
        if (!market.completed) return;
        G::showArrow->removeArrow();
        G::popwMgr->addPopup(PopupEnum::MARKET_POPUP, {collection});
    });
}

}  // namespace fern
