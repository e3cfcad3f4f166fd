#include "world/placement/BuyPlacement.h"

#include "buildings/Purchase.h"
#include "core/G.h"
#include "economy/CostUtil.h"
#include "hud/bottom/MobileBottomPanel.h"
#include "hud/MobileGUI.h"
#include "publisher/store/IInAppPurchase.h"
#include "world/WorldObject.h"

namespace fern {

void BuyPlacement::setPlaceable(const Ref<WorldObject>& placeable) {
    AbstractPlacementBehaviour::setPlaceable(placeable);
    placeable->centerOnScreen();
    shownPrice_ = Purchase::priceOf(placeable->data);
}

// Workers go on spending while the player looks for a place, so the price may be out of reach by now.
void BuyPlacement::place(WorldObject& placeable, const TileCoords& coords) {
    const bool isAgreed = CostUtil::isWithin(Purchase::priceOf(placeable.data), shownPrice_);
    if (isAgreed && placeable.payPrice()) {
        placeable.onBought(coords, command_);
        // The next piece is in the hand by now, and an offer that holds once has ended with this one.
        const Ref<WorldObject> next = inHand();
        if (next && !CostUtil::isWithin(Purchase::priceOf(next->data), shownPrice_))
            Purchase::offerAnew(next->data["id"].text());
        return;
    }
    undo(placeable);
    G::gui->bottomPanel->cancelBuild();
    if (!isAgreed) Purchase::offerAnew(placeable.data["id"].text());
}

void BuyPlacement::undo(WorldObject& placeable) {
    if (G::iapMgr->isIAPProduct(placeable.getId())) placeable.stashUnset();
    placeable.removeFromLayer();
}

}  // namespace fern
